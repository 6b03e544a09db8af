/*
 * Tries the common service in a world of its own, on a temporary folder and, for the log, against
 * a local server that can ignore or turn down requests. A test calls Start to build the world and
 * the service, then steps the world by hand until what it waits for has happened. What the
 * server's handler shares with the test is atomic or kept behind Lock. The tests cover batches of
 * log lines, the context's values, services of other kits, log levels and the probe of the disk.
 */
#include <atomic>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <mutex>

#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/files/temporary_folder.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"
#include "engine/web/test_server.h"
#include "sdk/common/access_times.h"
#include "sdk/common/scoped_service.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {
namespace {

using testing::HasSubstr;
using testing::Not;

struct CommonTest : testing::Test {
  // A test may call this again to play a restart of the game: the old world goes before the new
  // one is made, but both lie on the same temporary folder, so what was written to disk is still
  // there.
  void Start(CommonSettings settings = {}) {
    World.reset();
    World = std::make_unique<Engine::World>();
    World->Set(std::make_shared<Engine::Directories>(Engine::Directories::Below("assets", Device)));
    EngineCommonService::Init(std::move(settings));
  }
  // Declared before World, so it is destroyed after it and the folder outlives whatever in the
  // world still uses it.
  Engine::TemporaryFolder Device;
  std::unique_ptr<Engine::World> World;
};

// A log service that can be away.
struct LogTest : CommonTest {
  LogTest() {
    Settings.LogServiceEnabled = true;
    Settings.LogServiceEndpoint = "http://" + Server.Address() + "/";
    Settings.ApplicationVersion = "1.2";
  }
  // The server waits for its clients to go.
  ~LogTest() override { World.reset(); }

  // Attempts counts each request that isn't empty, Batches only those answered with 200. While
  // IsAway is set the request gets no response at all.
  void Answer(int socket) {
    const std::string request = Engine::TestServer::ReceiveRequest(socket);
    if (request.empty()) return;
    Attempts++;
    if (IsAway) return;
    // The exchange clears the flag, so one request alone gets the 429 and its repetition is taken.
    if (IsOverloaded.exchange(false))
      return Engine::TestServer::Respond(socket, "429 Too Many Requests\r\nConnection: close", "");
    const std::lock_guard lock(Lock);
    Batches.push_back(request);
    Engine::TestServer::Respond(socket, "200 OK\r\nConnection: close", "");
  }
  size_t Count() {
    const std::lock_guard lock(Lock);
    return Batches.size();
  }
  // The count is of all batches since the test began, not of new ones. Each round moves the world
  // on by half a second, which lets timers and retries run.
  bool WaitForBatches(size_t count) {
    return Engine::RepeatUntil([&] { return Count() >= count; }, [&] { World->Step(0.5f); });
  }

  std::mutex Lock;
  std::vector<std::string> Batches;
  std::atomic<bool> IsAway = false, IsOverloaded = false;
  std::atomic<int> Attempts = 0;
  // Stands below the lock, the batches and the flags because its handler uses them: they exist
  // before the first request can come and are destroyed after the server.
  Engine::TestServer Server{[this](int socket) { Answer(socket); }};
  CommonSettings Settings;
  const Logger& Log = LoggerManager::GetLogger("Kestova.CommonSdk.Test");
};

TEST_F(LogTest, WarningsReachTheLogServiceAlsoWhenItWasAwayAtFirst) {
  IsAway = true;
  Start(Settings);
  // Same category and text as the warning below, so both become one entry with two visits, which
  // takes the higher level, Warn.
  Log.Info("slow \"disk\"");
  Log.Warn("slow \"disk\"");
  Log.Debug("unseen");
  // A second attempt shows that the first batch is being repeated, so the error below has to
  // gather for the next one.
  ASSERT_TRUE(Engine::RepeatUntil([&] { return Attempts > 1; }, [&] { World->Step(0.5f); }));
  Log.Error("meanwhile", std::make_exception_ptr(Engine::Error("no room")));
  IsAway = false;
  // The second one comes without a further line.
  ASSERT_TRUE(WaitForBatches(2));
  EXPECT_THAT(Batches[0], HasSubstr("POST /logs/submit"));
  EXPECT_THAT(Batches[0], HasSubstr(R"("appVersion":"1.2")"));
  // Expects these members side by side, and so depends on their order in LogEntry::Describe.
  EXPECT_THAT(Batches[0], HasSubstr(R"("visits":2,"level":"Warn","category":"Kestova.CommonSdk.Test")"));
  EXPECT_THAT(Batches[0], HasSubstr(R"(slow \"disk\")"));
  EXPECT_THAT(Batches[0], Not(HasSubstr("unseen")));
  EXPECT_THAT(Batches[1], HasSubstr(R"("message":"meanwhile","logContext":"","exception":"no room")"));
}

TEST_F(LogTest, WhatTheGameCouldntSendComesWithTheNextStart) {
  IsAway = true;
  // With room for two, "third" pushes out "first", and the batch carries an entry that tells of
  // the loss.
  Settings.LogServiceCacheSize = 2;
  Start(Settings);
  for (const char* text : {"first", "second", "third"}) Log.Warn(text);
  // The world isn't stepped between the lines and this restart, and the server is still away, so
  // the batch has to come through the end of the first world.
  Start(Settings);
  IsAway = false;
  ASSERT_TRUE(WaitForBatches(1));
  EXPECT_THAT(Batches[0], Not(HasSubstr("first")));
  EXPECT_THAT(Batches[0], HasSubstr("third"));
  EXPECT_THAT(Batches[0], HasSubstr("Cache maximum size exceeded"));
}

TEST_F(LogTest, ABatchIsRepeatedUntilItIsTakenAndBringsNoFurtherOne) {
  IsOverloaded = true;
  // At Debug the lines about sending would get through as well, were they not held back while a
  // batch is under way.
  Settings.DefaultLogLevel = Settings.LogServiceMinLogLevel = LogLevel::Debug;
  Start(Settings);
  Log.Debug("first");
  ASSERT_TRUE(WaitForBatches(1));
  Log.Debug("second");
  ASSERT_TRUE(WaitForBatches(2));
  // One attempt turned down, its repetition, and one for the second batch.
  EXPECT_EQ(Attempts, 3);
  EXPECT_THAT(Batches[0], HasSubstr("first"));
  EXPECT_THAT(Batches[1], HasSubstr("second")) << "and nothing between them";
}

TEST_F(CommonTest, TheContextTellsOfTheGameAndItsDevice) {
  Start({.AnalyticsGameName = "fenrix", .FacebookId = "7"});
  CommonContext& context = *EngineCommonService::Service().CommonContext;
  int32_t level = 3;
  context.AddProvider(CommonContextKey::CURRENT_LEVEL, [&level] { return Orvex::JsonValue(level); });
  context.AddProvider(CommonContextKey::STORE, nullptr);
  context.AddProvider("broken", []() -> Orvex::JsonValue { throw Engine::Error("no value"); });
  // Changed after the provider was added: the context has to ask it when the values are gathered,
  // and so finds 4, not 3.
  level = 4;
  const auto values = context.GetContextFuture().Get();
  // The level 4 and then the account "7" with "fb" before it make "4fb7".
  EXPECT_EQ(values.At("currentLevel").ToText() + values.At("socialId").ToText(), "4fb7");
  EXPECT_EQ(values.At("locale").ToText(), World->Get<Engine::Device>().Locale.Name);
  // Neither a null provider nor one that throws spoils the other values; their keys are just
  // absent.
  EXPECT_FALSE(values.Contains("store") || values.Contains("broken"));
}

struct Counter {
  int Count = 0;
};

TEST_F(CommonTest, OtherKitsStandOnTheServiceAndEndWithIt) {
  Start({.ZubroGameId = "one"});
  // A second Init while the service stands leaves the first settings in force.
  EngineCommonService::Init({.ZubroGameId = "two"});
  EXPECT_EQ(EngineCommonService::Service().CommonSettings.ZubroGameId, "one");

  int made = 0;
  // The comma counts each making, then returns the new service.
  const auto injector = [&made](ICommonService&) { return made++, std::make_shared<Counter>(); };
  EXPECT_THROW(ScopedService::GetService<Counter>(), Engine::InvalidOperation);
  ScopedService::InitService<Counter>(injector);
  ScopedService::InitService<Counter>(injector);
  // Raised through one call and read through another, which shows that both get the same object.
  ScopedService::GetService<Counter>().Count++;
  EXPECT_EQ(ScopedService::GetService<Counter>().Count, 1);
  EXPECT_EQ(made, 1);

  bool hasRun = false;
  EngineCommonService::Service().Executor->Execute([&hasRun] { hasRun = true; });
  // The work is still waiting for a step when the service ends, and must not run after that.
  EngineCommonService::Dispose();
  World->Step();
  EXPECT_FALSE(hasRun);
  // A new common service knows no kits, so the counter would have to be set up again.
  EngineCommonService::Init({});
  EXPECT_THROW(ScopedService::GetService<Counter>(), Engine::InvalidOperation);
}

TEST_F(CommonTest, TheLogsLevelsAreThoseOfTheEnvironment) {
  using enum LoggingEnvironment;
  // Qa1 takes the thresholds of Qa: B is Error from there instead of Debug from All, A keeps Debug
  // from All, and those of Production don't count.
  CommonSettings settings{.RuntimeEnvironment = RuntimeEnvironment::Qa1};
  settings.LogCategories[All] = {{"Kestova.A", LogLevel::Debug}, {"Kestova.B", LogLevel::Debug}};
  settings.LogCategories[Qa] = {{"Kestova.B", LogLevel::Error}};
  settings.LogCategories[Production] = {{"Kestova.A", LogLevel::None}};
  std::string log;
  // Has to listen before Start, which is when the levels are written to the log.
  const Engine::LogSink sink([&log](const Engine::LogMessage& message) { log += message.Text; });
  Start(settings);
  EXPECT_THAT(log, HasSubstr("Log Levels:\nDefault: Info\nKestova.A: Debug\nKestova.B: Error"));

  settings.DisablePrefsLogConfig = true;
  Start(settings);
  EXPECT_TRUE(LoggerManager::Categories().empty());
}

TEST_F(CommonTest, TheDiskIsAskedWhetherItKeepsTimesOfAccess) {
  Start();
  const auto& common = EngineCommonService::Service();
  const auto kept = KeepsAccessTimes(common.ApplicationDataPath, common.Executor);
  // The answer can't be there at once; it comes while the world is stepped.
  EXPECT_FALSE(kept.IsDone());
  ASSERT_TRUE(Engine::RepeatUntil([&] { return kept.IsDone(); }, [&] { World->Step(0.1f); }));
  EXPECT_NO_THROW(kept.Get()) << "either may be";
  // The probe must leave nothing behind in the folder.
  EXPECT_TRUE(common.ApplicationDataPath.List().empty());
}

}  // namespace
}  // namespace Kestova
