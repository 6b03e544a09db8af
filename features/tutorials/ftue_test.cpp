#include "features/tutorials/ftue.h"

#include <gmock/gmock.h>

#include "commands/framework/fake_game_server.h"
#include "events/command_events.h"
#include "events/map_events.h"
#include "events/player_events.h"
#include "features/tutorials/tutorial_commands.h"
#include "features/tutorials/tutorial_interface_manager.h"
#include "session/player/player_save.h"

namespace Zal {
namespace {

class FtueTest : public testing::Test {
 protected:
  ~FtueTest() override { FTUE::Destroy(); }

  template <class Response>
  static Ptr<Response> Accepted(const FtueProgress& progress) {
    const auto response = New<Response>();
    response->Ok = true;
    response->Result = CommandResults::OK;
    response->Progress = progress;
    return response;
  }

  Ptr<FakeGameServer> _server = New<FakeGameServer>();
  TutorialInterfaceManager _manager{{.GameServer = _server, .GetServerTime = [] { return int64_t(77); }}};
  Engine::Listeners _listeners;
};

TEST_F(FtueTest, TheProgressIsThereBeforeAnybodyHearsOfIt) {
  EXPECT_TRUE(FTUE::Instance().IsNew());
  bool isComplete = false;
  auto parameters = New<Parameters>();
  parameters->addParam<std::function<void()>>(
      TutorialParameters::CALLBACK, [&isComplete] { isComplete = FTUE::Instance().IsFTUEComplete(); });
  EventDelegate::OnExecuteCommand(CommandIds::GET_FTUE, parameters);
  _server->Answer(New<GetFtue_Response>());
  EXPECT_FALSE(isComplete);
  EventDelegate::OnExecuteCommand(CommandIds::GET_FTUE, parameters);
  _server->Answer(Accepted<GetFtue_Response>({{"first"}, true, "tutorial"}));
  EXPECT_TRUE(isComplete);
  EXPECT_FALSE(FTUE::Instance().IsNew());
}

TEST_F(FtueTest, TheEndOfTheTutorialIsToldWithWhatTheServerSays) {
  std::string told;
  _listeners.Add(EventDelegate::FTUECompleteUpdatedEvent,
                 [&told](bool isComplete) { told += isComplete ? "complete " : "open "; });
  _listeners.Add(EventDelegate::ReloadMapEvent, [&told] { told += "map "; });
  auto parameters = New<Parameters>();
  parameters->addParam(TutorialParameters::FTUE_COMPLETE, true);
  EventDelegate::OnExecuteCommand(CommandIds::FTUE_COMPLETE, parameters);
  EXPECT_TRUE(_server->Latest<CompleteFtue_Request>().IsComplete);
  _server->Answer(Accepted<CompleteFtue_Response>({{}, true, ""}));
  EXPECT_EQ(told, "complete map ");
}

TEST_F(FtueTest, AStepCountsOnceTheServerKnowsIt) {
  const DataLink<FTUEStep> step("first");
  const auto saved = FTUE::Instance().SaveCompletion(step);
  EXPECT_EQ(_server->Latest<CompleteFtueStep_Request>().GUID, "first");
  EXPECT_FALSE(FTUE::Instance().IsCompleted(step));
  _server->Answer(New<CompleteFtueStep_Response>());
  EXPECT_TRUE(saved.IsSuccessful());
  EXPECT_TRUE(FTUE::Instance().IsCompleted(step));
}

TEST_F(FtueTest, OnlyWhatTheServerKeptOfTheRaidTutorialCounts) {
  std::vector<bool> told;
  _listeners.Add(EventDelegate::RaidTutorialStateChangedEvent,
                 [&told](bool isDone) { told.push_back(isDone); });
  auto parameters = New<Parameters>();
  parameters->addParam(TutorialParameters::RAID_TUTORIAL, true);
  const auto response = New<SetRaidTutorialDone_Response>();
  response->Ok = response->IsRaidTutorialDone = true;
  for (const char* result : {CommandResults::FAILED, CommandResults::OK}) {
    EventDelegate::OnExecuteCommand(CommandIds::RAID_TUTORIAL_DONE, parameters);
    EXPECT_TRUE(_server->Latest<SetRaidTutorialDone_Request>().IsRaidTutorialDone);
    response->Result = result;
    _server->Answer(response);
    EXPECT_EQ(PlayerSave::Instance().PlayerStatus->IsRaidTutorialCompleted, result == CommandResults::OK);
  }
  EXPECT_EQ(told, std::vector{true});
  PlayerSave::Destroy();
}

}  // namespace
}  // namespace Zal
