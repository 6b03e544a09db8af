#include "analytics/battles/battle_reports.h"

#include <gtest/gtest.h>

#include "analytics/hub/recorded_analytics.h"
#include "commands/player/player_status.h"
#include "data/framework/memory_data.h"
#include "data/records/tokens.h"
#include "engine/scene/world.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"

namespace Zal {
namespace {

class QuietState : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;
};

class BattleReportsTest : public testing::Test {
 protected:
  BattleReportsTest() {
    DefineGameState<QuietState>(_world, GameState::Battle);
    _world.AddObject("States").Add<GameStateController>();
    _world.AddObject("Reports").Add<BattleReports>();
    PlayerSave::Instance().PlayerStatus->Trophies = 100;
  }
  // "TIMES BALANCE"
  std::string Told() const {
    return std::to_string(_reported->CountOf(EVENT)) + " " + _reported->Latest(EVENT)["resource_balance"];
  }

  static constexpr const char* EVENT = "eResourceChanged";
  Engine::World _world;
  MemoryData _data{RegisterSettingsRecords};
  const RecordedAnalytics _reported{_data};
};

TEST_F(BattleReportsTest, ABattlesTrophiesAreToldOnceWithWhatThePlayerHas) {
  GameStateController::Instance().ChangeState(GameState::Battle);
  EventDelegate::FireTrackTrophyChanged(30);
  EXPECT_EQ(Told(), "1 130");

  // The game was closed at the result, and the server tells of it again.
  _world.DestroyNow(GameStateController::Instance().Owner());
  _world.AddObject("States").Add<GameStateController>();
  PlayerSave::Instance().PlayerStatus->Trophies = 130;
  EventDelegate::FireTrackTrophyChanged(30);
  EXPECT_EQ(Told(), "1 130");

  // It was closed before the end of the next battle.
  PlayerSave::Instance().PlayerStatus->Trophies = 110;
  EventDelegate::FireTrackTrophyChanged(-20);
  EXPECT_EQ(Told(), "2 110");
}

}  // namespace
}  // namespace Zal
