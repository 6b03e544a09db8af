#include "commands/news/news_commands.h"

#include <gmock/gmock.h>

#include "commands/framework/fake_game_server.h"
#include "commands/news/glimra_interface_manager.h"
#include "core/logging/log_handler.h"
#include "events/command_events.h"
#include "session/player/player_save.h"

namespace Zal {
namespace {

using testing::ElementsAre;

class NewsCommandsTest : public testing::Test {
 protected:
  NewsCommandsTest() {
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& text) { _errors.push_back(text); });
    PlayerSave::Instance().PlayerStatus->ReadEventList = {"old"};
  }
  ~NewsCommandsTest() override { PlayerSave::Destroy(); }

  Ptr<FakeGameServer> _server = New<FakeGameServer>();
  GlimraInterfaceManager _manager{{.GameServer = _server, .GetServerTime = [] { return int64_t(77); }}};
  Engine::Listeners _listeners;
  std::vector<std::string> _errors;
};

TEST_F(NewsCommandsTest, TheServersListOfReadNewsReplacesTheOldOne) {
  const auto read = [this](bool isOk, const std::string& result, std::vector<std::string> all) {
    const auto parameters = New<Parameters>();
    parameters->addParam("ree", std::vector<std::string>{"cup"});
    EventDelegate::OnExecuteCommand(CommandIds::ADD_READ_EVENT, parameters);
    EXPECT_THAT(_server->Latest<AddReadEvent_Request>().EventIds, ElementsAre("cup"));
    const auto answer = New<AddReadEvent_Response>();
    answer->Ok = isOk;
    answer->Result = result;
    answer->EventIds = std::move(all);
    _server->Answer(answer);
    return PlayerSave::Instance().PlayerStatus->ReadEventList;
  };
  EXPECT_THAT(read(false, "m", {}), ElementsAre("old"));
  EXPECT_THAT(_errors, ElementsAre("The input was missing for the command j.cdare"));
  EXPECT_THAT(read(true, "o", {}), ElementsAre("old"));
  EXPECT_THAT(read(true, "o", {"old", "cup"}), ElementsAre("old", "cup"));
  EXPECT_EQ(_errors.size(), 1u);
}

TEST_F(NewsCommandsTest, OnlyASuccessfulAnswerMovesTheTimeOfTheLatestVisit) {
  for (const std::string result : {"f", "o"}) {
    UpdateSeenNewsTimestamp_Dispatcher::Dispatch();
    const auto answer = New<UpdateSeenNewsTimestamp_Response>();
    answer->Ok = true;
    answer->Result = result;
    answer->PlayerStatus = New<PlayerStatus>();
    answer->PlayerStatus->LastSeenNewsTab = 5;
    _server->Answer(answer);
    EXPECT_EQ(PlayerSave::Instance().PlayerStatus->LastSeenNewsTab, result == "o" ? 5 : 0);
  }
  EXPECT_THAT(_errors, ElementsAre("UpdateSeenNewsTimestamp_Dispatcher failed."));
}

}  // namespace
}  // namespace Zal
