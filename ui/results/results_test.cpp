#include "battle/match/match_fixture.h"
#include "battle/model/match_ended.h"
#include "battle/scene/battle_controller.h"
#include "commands/framework/command_ids.h"
#include "engine/tasks/repeat_until.h"
#include "events/battle_result_events.h"
#include "events/command_events.h"
#include "events/game_state_events.h"
#include "features/navigation/navigation_controller.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/game_answers.h"
#include "ui/results/battle_result_recap_controller.h"
#include "ui/results/result_layout_controller.h"

namespace Zal {
namespace {

class ResultsTest : public MatchFixture {
 protected:
  ResultsTest() {
    Answer<&RunningGame::AccountId>([] { return ME; });
    _end.MatchId = "M7";
    for (const int64_t account : {ME, OPPONENT}) {
      auto& team = *_end.Teams.emplace_back(New<MatchTeam>());
      team.TeamIndex = account == ME ? 0 : 1;
      team.Players.push_back(New<MatchPlayer>());
      team.Players.front()->AccountId = account;
      team.Players.front()->SeatId = team.TeamIndex;
    }
    _end.GameMode = "pc2";
    auto& mine = *_end.MatchRewards.emplace_back(New<MatchReward>());
    mine.AccountId = ME;
    mine.TrophiesInit = 120, mine.TrophiesChanged = 30;
    mine.Rewards = {Resource("cu", 2, 100), Resource("cu", 1, 5)};
  }
  static Ptr<GameServerMap> Resource(const char* type, int64_t resource, int64_t amount) {
    const auto map = New<GameServerMap>();
    (*map)["rwt"] = std::string(type), (*map)["t"] = resource, (*map)["ra"] = amount;
    return map;
  }
  void Open(const std::string& picture) {
    _world.Scenes.Load(BattleController::ResultSceneOf(GameMode::Pvp_Legacy), Engine::LoadMode::Additive)
        .Forget();
    ASSERT_TRUE(Engine::RepeatUntil([this] { return _world.Find<ResultLayoutController>() != nullptr; },
                                    [this] { _world.Step(); }));
    EventDelegate::FireInitializeVictoryScreen(_end.GetResult(), 3, 1);
    _world.Step(30, 0.1f);
    EnglishPictures::Save(_world, picture);
  }
  MatchUpdate_MatchEnded _end;
  RewardCollectController& _rewards = _world.AddObject("Rewards").Add<RewardCollectController>();
};

TEST_F(ResultsTest, EveryOutcomeIsShown) {
  const std::pair<int32_t, const char*> OUTCOMES[] = {{1, "Defeat"}, {-1, "Draw"}};
  for (const auto& [winner, name] : OUTCOMES) {
    _end.WinnerTeamIndex = winner;
    _end.MatchRewards[0]->TrophiesChanged = winner < 0 ? 0 : -10;
    _end.MatchRewards[0]->Rewards.clear();
    Open(name);
    _world.Scenes.Unload(BattleController::ResultSceneOf(GameMode::Pvp_Legacy)).Forget();
    _world.Step(3);
  }
  EXPECT_FALSE(_rewards.HasRewardToCollect());
}

TEST_F(ResultsTest, AMissedResultIsShownOnceAndPaysNothingMore) {
  _world.AddObject("States").Add<GameStateController>();
  _world.AddObject("Recap").Add<BattleResultRecapController>();
  std::vector<std::string> sent;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ExecuteDefaultCommand, [&](const std::string& id) { sent.push_back(id); });
  _end.GameMode = "cmpn";
  _end.CampaignMissionId = "mission_meadow_1";
  _end.FinalScores = {{0, 1}, {1, 0}};
  EventDelegate::FireResumeMatch(false, New<MatchUpdate_MatchEnded>(_end), true);
  EventDelegate::FireShowBattleRecapScreen();
  const auto screen = [this] { return _world.Find<ResultLayoutController>(); };
  ASSERT_TRUE(Engine::RepeatUntil([&] { return screen() != nullptr; }, [this] { _world.Step(); }));
  _world.Step(20, 0.1f);
  EnglishPictures::Save(_world, "Recap");
  EXPECT_FALSE(_rewards.HasRewardToCollect());
  EXPECT_TRUE(sent.empty());

  Engine::Tap(*screen()->Owner().FindChild("_continueButton")->Get<Engine::Button>());
  ASSERT_TRUE(Engine::RepeatUntil([&] { return screen() == nullptr; }, [this] { _world.Step(); }));
  EXPECT_EQ(sent, std::vector<std::string>{CommandIds::READ_MATCH_END});
  EXPECT_FALSE(Navigation_Persistent_Datas::Instance().MatchEndedRecapInfo);
}

TEST_F(ResultsTest, AVictoryShowsWhatThePlayerHasWon) {
  Open("Victory");
  const auto screen = _world.Find<ResultLayoutController>();
  ASSERT_TRUE(screen);
  EXPECT_TRUE(_rewards.HasRewardToCollect());
}

}  // namespace
}  // namespace Zal
