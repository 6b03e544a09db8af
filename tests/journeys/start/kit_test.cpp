// What the game has from the parent company's kit, with the backend that it talks to.
#include <gmock/gmock.h>

#include "backend/web/client_log.h"
#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "engine/files/directories.h"
#include "sdk/logging/logger_manager.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "tests/journeys/fixtures/game_fixture.h"

namespace Zal {
namespace {

using testing::HasSubstr;
using testing::Not;

class KitTest : public GameFixture {
 protected:
  // To the main menu, with these settings of the kit.
  void Start(const Orvex::JsonValue::Object& settings) {
    _log.clear();
    StartGame(Player::IsAbsent);
    _world->Find<OrvexNetWrapper>()->Settings->Values["CommonSdk"] = settings;
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  }
  // What the backend keeps of the client's log.
  std::string ClientLog() const {
    const Engine::Folder& folder = _world->Get<Engine::Directories>().Persistent;
    return folder.ReadIfThere(std::string("backend/") + Backend::ClientLog::FILE).value_or("");
  }

  std::string _log;
  const Engine::LogSink _sink{[this](const Engine::LogMessage& message) {
    if (message.Channel.starts_with("Kestova.")) _log += std::string(message.Text) + "\n";
  }};
};

TEST_F(KitTest, AWarningOfTheKitReachesTheBackendThatWasAwayAtFirst) {
  Start({{"logServiceEnabled", true}, {"logServiceRetryBackoff", 500}});
  Backend().Switch(LocalBackend::State::Stopped);
  Kestova::LoggerManager::GetLogger("Kestova.CommonSdk.Test").Warn("the disk is slow");
  EXPECT_THAT(_log, HasSubstr("the disk is slow"));
  _world->Step(60, 0.02f);
  EXPECT_THAT(ClientLog(), Not(HasSubstr("the disk is slow")));
  Backend().Switch(LocalBackend::State::Live);
  EXPECT_TRUE(RunUntil([&] { return Engine::Contains(ClientLog(), "the disk is slow"); }));
  EXPECT_THAT(ClientLog(), HasSubstr(R"("currentLevel":1)"));
  EXPECT_TRUE(RunUntil([] { return LoginManager::Instance().IsConnected(); }));
}

TEST_F(KitTest, ThePlayerDownloadsTheTextsOfTheGameOnce) {
  const Orvex::JsonValue::Object settings{
      {"logLevels",
       Orvex::JsonValue::Object{{"All", Orvex::JsonValue::Object{{"Kestova.CommonSdk.Http", "Debug"}}}}}};
  Start(settings);
  EXPECT_THAT(_log, HasSubstr("Got response 200 from GET"));
  Start(settings);
  EXPECT_THAT(_log, HasSubstr("Got response 304 from GET"));
  EXPECT_THAT(_log, Not(HasSubstr("Got response 200 from GET")));
}

}  // namespace
}  // namespace Zal
