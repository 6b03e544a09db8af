#include <gtest/gtest.h>
#include <thread>

#include "core/logging/log_wrapper.h"
#include "engine/core/error.h"
#include "engine/core/listeners.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

TEST(LogHandlerTest, OneNameIsOneChannel) {
  const LogLayer& layer = LogHandler::GetLogger("ZAL.Test.Channel");
  EXPECT_EQ(&layer, &LogHandler::GetLogger(std::string("ZAL.Test.") + "Channel"));
  EXPECT_NE(&layer, &LogHandler::GetLogger("zal.test.channel"));
}

TEST(LogWrapperTest, MessagesReachTheEngineAndTheListenersOfTheirLevel) {
  std::string engine, errors, warnings, infos, failures;
  Engine::LogSink sink([&](const Engine::LogMessage& message) {
    engine += std::string(Engine::NameOf(message.Level)) + " " + std::string(message.Channel) + ": " +
              std::string(message.Text) + "\n";
  });
  auto into = [](std::string& heard) {
    return [&heard](const std::string& channel, const std::string& message) {
      heard += channel + ": " + message + "\n";
    };
  };
  Engine::Listeners listeners;
  listeners.Add(LogHandler::OnLogError, into(errors));
  listeners.Add(LogHandler::OnLogWarning, into(warnings));
  listeners.Add(LogHandler::OnLogInfo, into(infos));
  listeners.Add(LogHandler::OnLogCritical,
                [&](const std::string& channel, const std::exception_ptr& failure) {
                  failures += channel + ": " + Engine::Describe(failure);
                });

  LogWrapper::LogError(LogGroup::Battle, "lost");
  LogWrapper::LogAssert(true, "holds");
  LogWrapper::LogAssert(false, "broken");
  LogWrapper::LogWarningFormat(LogGroup::AR, "{0} of {1}", 3, "four");
  LogWrapper::Log(static_cast<LogGroup>(7), "no such group");
  LogHandler::GetLogger("ZAL.Radar").LogDebug("nobody listens");
  try {
    throw Engine::InvalidOperation("broke down");
  } catch (...) {
    LogWrapper::LogException();
  }

  EXPECT_EQ(errors, "ZAL.Battle: lost\nZAL.All: broken\n");
  EXPECT_EQ(warnings, "ZAL.AR: 3 of four\n");
  EXPECT_EQ(infos, "ZAL.All: no such group\n");
  EXPECT_EQ(failures, "ZAL.All: broke down");
  EXPECT_EQ(engine,
            "error ZAL.Battle: lost\nerror ZAL.All: broken\nwarning ZAL.AR: 3 of four\ninfo ZAL.All: no such "
            "group\n"
            "debug ZAL.Radar: nobody listens\ncritical ZAL.All: broke down\n");
}

TEST(LogHandlerTest, ListenersAreCalledOnTheMainThreadOnlyAndNotInTheNextWorld) {
  int heard = 0, logged = 0;
  Engine::LogSink sink([&](const Engine::LogMessage&) { logged++; });
  {
    Engine::World world;
    LogHandler::OnLogInfo.Add([&](const std::string&, const std::string&) { heard++; });
    std::thread([] { LogWrapper::Log("from elsewhere"); }).join();
    EXPECT_EQ(heard, 0);
    LogWrapper::Log("from here");
  }
  LogWrapper::Log("too late");
  EXPECT_EQ(heard, 1);
  EXPECT_EQ(logged, 3);
}

TEST(LogWrapperTest, InterpolatesBarePlacesInTurn) {
  EXPECT_EQ(LogWrapper::InterpolateFormat("{0}-{1}-{0}", {"a", nullptr}), "a-{1}-a");
  EXPECT_EQ(LogWrapper::InterpolateFormat("{0:N2} {{0}}", {"1"}), "{0:N2} {1}");
  EXPECT_EQ(LogWrapper::InterpolateFormat("{0}{1}", {"{1}", "b"}), "bb");
}

}  // namespace
}  // namespace Zal
