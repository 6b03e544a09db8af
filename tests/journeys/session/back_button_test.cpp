// The device's back button on a way through the game: it closes one thing at a time, and then leads back to the map.
#include "creatures/cards/creature_ways.h"
#include "creatures/growth/boost_menu.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "events/creature_sheet_events.h"
#include "events/reward_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/battle_fixture.h"
#include "ui/arenas/arena_info_screen.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/results/result_layout_controller.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

class BackButtonJourney : public BattleFixture {
 protected:
  void Press() {
    Engine::PressBackButton();
    _world->Step(10, 0.05f);
  }
  // At the main menu, on a page of it.
  bool ComeTo(int32_t page) {
    return RunUntilState(GameState::MainMenu) &&
           RunUntil([page] { return ScrollRectSnap::Instance().CurrentScreen() == page; });
  }
};

TEST_F(BackButtonJourney, FromASheetAndTheArenasToTheMap) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12, .Fortune = Backend::Fortune::Rich});
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::ROSTER_INDEX));
  _world->Step(20, 0.05f);
  CreatureWays::OpenSheet(PlayerSave::Instance().GetOwnedCreature("auroryx")->Data);
  ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find(CharacterSheetUtil::UI_SCENE) != nullptr; }));
  _world->Step(40, 0.05f);
  EventDelegate::FireOpenCharactersheetAepEvent(AepAttributeType{});
  _world->Step(5, 0.05f);
  ASSERT_TRUE(_world->Find<CharacterSheetAep>());
  Press();
  EXPECT_FALSE(_world->Find<CharacterSheetAep>());
  EXPECT_TRUE(IsAt(GameState::CharacterSheet));
  Press();
  ASSERT_TRUE(ComeTo(MainMenuIndexes::ROSTER_INDEX));

  for (const bool usesBackButton : {false, true}) {
    GameStateController::GoToArenaInfo(false);
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<ArenaInfoScreen>()); }));
    _world->Step(20, 0.05f);
    if (usesBackButton) {
      Press();
    } else {
      TapPart(_world->Find<ArenaInfoScreen>()->Owner(), "_closeButton");
    }
    ASSERT_TRUE(ComeTo(MainMenuIndexes::BATTLE_INDEX));
    _world->Step(20, 0.05f);
  }
  Press();
  ASSERT_TRUE(ComeTo(MainMenuIndexes::MAP_INDEX));
  _world->Step(20, 0.05f);
  for (const bool isAsked : {true, false}) {
    Press();
    EXPECT_EQ(PopupManager::Instance().IsPopupOpen(PopupOkCancel::POPUP_ID), isAsked);
  }
}

TEST_F(BackButtonJourney, NobodyLeavesABattleButEverybodyItsResult) {
  BeginBattle(GameMode::Pvp_Legacy, 1);
  ASSERT_TRUE(PlayUntil([this] { return bool(FindReadyAbility()); }));
  const auto isTold = [this] { return bool(_world->Find<ToasterNotification>()); };
  EXPECT_TRUE(Engine::RepeatUntil(isTold, [this] {
    Engine::PressBackButton();
    PlayFor(0.1, 0.1);
  }));
  EXPECT_TRUE(IsAt(GameState::Battle));
  ASSERT_TRUE(PlayUntil([this] {
    PlayOn();
    return bool(_world->Find<ResultLayoutController>());
  }));
  _world->Step(20, 0.1f);
  Engine::PressBackButton();
  EXPECT_TRUE(RunUntil([] { return !IsAt(GameState::Battle); }));
}

}  // namespace
}  // namespace Zal
