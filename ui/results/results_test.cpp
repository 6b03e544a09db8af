#include "battle/match/match_fixture.h"
#include "battle/model/match_ended.h"
#include "battle/scene/battle_controller.h"
#include "engine/tasks/repeat_until.h"
#include "events/battle_result_events.h"
#include "features/navigation/navigation_controller.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/game_answers.h"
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

TEST_F(ResultsTest, AVictoryShowsWhatThePlayerHasWon) {
  Open("Victory");
  const auto screen = _world.Find<ResultLayoutController>();
  ASSERT_TRUE(screen);
  EXPECT_TRUE(_rewards.HasRewardToCollect());
}

}  // namespace
}  // namespace Zal
