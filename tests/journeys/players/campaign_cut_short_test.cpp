// A player whose game ends in the middle of a battle of the campaign, with which the server goes on.
#include "data/framework/running_game.h"
#include "tests/journeys/fixtures/campaign_fixture.h"
#include "tests/journeys/fixtures/shared_backend.h"

namespace Zal {
namespace {

class CutShortJourney : public CampaignSteps<SharedBackendFixture> {
 protected:
  static int64_t Coins() {
    return RunningGame::Current().ResourceAmount(static_cast<int32_t>(SorvelResourceType::Softcash));
  }
  // What he has won meanwhile is shown as soon as he is there.
  void ComeBack() {
    StartGameAs(Words("own"));
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  }
};

TEST_F(CutShortJourney, TheResultWaitsForHimAndIsPaidOnce) {
  StartBackend({.Level = 20});
  ComeBack();
  ASSERT_TRUE(CollectFirstArena());
  OpenCampaign();
  TapMission(0);
  const int64_t coins = Coins();
  TapOnPopup("_startButton");
  PickTeamAndStart();
  const MatchController& match = MatchController::Instance();
  QuickPlayer player;
  ASSERT_TRUE(Engine::RepeatUntil([&match] { return match.CurrentTurn == 1; },
                                  [&] {
                                    player.Play();
                                    _world->Step(0.5f);
                                  }));
  _world.reset();
  _backend->Advance(Orvex::TimeSpan::FromMinutes(20));

  ComeBack();
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<ResultLayoutController>()); }));
  _world->Step(40, 0.05f);
  LeavePicture("CampaignCutShort");
  LeaveResult();
  OpenCampaign();
  const auto state = States().GetMissionState("mission_meadow_1");
  const int64_t paid = state == CampaignEntityState::Completed ? 100 : 0;
  EXPECT_EQ(Coins(), coins + paid);
  EXPECT_EQ(CampaignMap().MissionNodes()[0]->GetNodeState(), state);
  ComeBack();
  OpenCampaign();
  EXPECT_EQ(Coins(), coins + paid);
}

}  // namespace
}  // namespace Zal
