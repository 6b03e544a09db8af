// A player opens the battle page and fights in the arena.
#include "battle/match/match_controller.h"
#include "tests/journeys/game_fixture.h"
#include "ui/battle_tab/main_menu_battle_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {
namespace {

class ArenaJourney : public GameFixture {
 protected:
  void OpenBattlePage() {
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([] { return ScrollRectSnap::IsValid(); }));
    _world->Step(5, 0.1f);
    ScrollRectSnap::Instance().TriggerToggle(MainMenuIndexes::BATTLE_INDEX);
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<MainMenuBattleController>()); }));
    _world->Step(20, 0.05f);
  }
  void TapBattleButton() {
    const auto page = _world->Find<MainMenuBattleController>();
    Engine::Tap(*page->Owner().GetBelow<StartBattleButtonController>()->Owner().GetBelow<Engine::Button>());
  }
};

TEST_F(ArenaJourney, ANewPlayerBeginsABattle) {
  StartGame(Player::IsAbsent);
  OpenBattlePage();
  LeavePicture("BattlePage");
  TapBattleButton();
  ASSERT_TRUE(RunUntilState(GameState::Battle));
  ASSERT_TRUE(RunUntil([] { return MatchController::Instance().IsMatchStarted(); }));
  LeavePicture("ArenaBattle");
}

}  // namespace
}  // namespace Zal
