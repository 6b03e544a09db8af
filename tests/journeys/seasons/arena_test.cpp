// A player opens the battle page and fights in the arena.
#include "analytics/hub/properties.h"
#include "events/battle_tab_events.h"
#include "events/game_state_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "fx/interface/arena_unlock_animation.h"
#include "tests/journeys/fixtures/battle_page_fixture.h"
#include "ui/arenas/arena_info_screen.h"
#include "ui/main_menu/bottom_bar_controller.h"
#include "ui/main_menu/top_bar_buttons.h"
#include "ui/popups/announcements/arena_info_popup.h"
#include "ui/popups/popup_manager.h"

namespace Zal {
namespace {

class ArenaJourney : public BattlePageFixture {};

TEST_F(ArenaJourney, ANewPlayerBeginsABattle) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(OpenBattlePage());
  LeavePicture("BattlePage");
  EnterSeason();
  TapBattle();
  ASSERT_TRUE(SeeSearch());
  _world->Step(2, 0.01f);
  LeavePicture("MatchMaking");
  ASSERT_TRUE(RunUntilState(GameState::Battle));
  ASSERT_TRUE(RunUntil([] { return MatchController::Instance().IsMatchStarted(); }));
  LeavePicture("ArenaBattle");
}

TEST_F(ArenaJourney, TheFirstArenaIsCelebratedAndBringsItsReward) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(OpenBattlePage());
  const auto openLadder = [this] {
    const auto page = _world->Find<MainMenuBattleController>();
    Engine::Tap(*Orvex::FindObject(page->Owner(), "_infoButton")->Get<Engine::Button>());
    return RunUntil([this] { return bool(_world->Find<ArenaInfoScreen>()); });
  };
  ASSERT_TRUE(openLadder());
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<ArenaUnlockAnimation>()); }));
  _world->Step(40, 0.05f);
  const auto celebration = _world->Find<ArenaUnlockAnimation>();
  Engine::Tap(*celebration->Owner().FindChild("_continueButton")->Get<Engine::Button>());
  const PlayerSave& save = PlayerSave::Instance();
  ASSERT_TRUE(RunUntil([&save] { return save.PlayerStatus->UnlockedRewardArena == 1; }));
  LeavePicture("Arenas");
}

TEST_F(ArenaJourney, WhomABattleLeadsToHisNewArenaComesBackByHimself) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(OpenBattlePage());
  EventDelegate::FireTriggerArenaUnlockFlow();
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<ArenaUnlockAnimation>()); }));
  _world->Step(40, 0.05f);
  TapPart(_world->Find<ArenaUnlockAnimation>()->Owner(), "_continueButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_EQ(PlayerSave::Instance().PlayerStatus->UnlockedRewardArena, 1);
  LeavePicture("BackFromArena");
  // The first one has a rule of its own, about which he reads when he comes to the page of battles.
  EXPECT_TRUE(TurnToPage(MainMenuIndexes::BATTLE_INDEX));
  EXPECT_TRUE(
      RunUntil([] { return PopupManager::Instance().IsPopupOpen(ArenaInfoPopUpController::POPUP_ID); }));
  LeavePicture("ArenasExplained");
}

// Nothing is left to collect, or the arena is his no longer.
TEST_F(ArenaJourney, WhoIsLedOnDuringACelebrationHasHisTabsAndCounters) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(OpenBattlePage());
  EventDelegate::FireTriggerArenaUnlockFlow();
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<ArenaUnlockAnimation>()); }));
  _world->Step(40, 0.05f);
  PlayerSave::Instance().PlayerStatus->UnlockedRewardArena = 1;
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(20, 0.05f);
  EXPECT_EQ(Engine::RectOf(BottomBarController::Instance()).AnchoredPosition().Y, 0);
  EXPECT_EQ(Engine::RectOf(*_world->Find<TopBarButtons>()).AnchoredPosition().Y, 0);
}

TEST_F(ArenaJourney, APlayerLooksForOthersAndGivesUp) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(OpenBattlePage());
  EnterSeason();
  // Others are looked for. An answer on its way may bring his own trophies.
  const auto raise = [] { PlayerSave::Instance().PlayerStatus->Trophies = 400; };
  raise();
  int steps = 0;
  MatchMakingClient::Instance().Widened.Add([&steps](const auto&) { steps++; });
  TapBattle();
  ASSERT_TRUE(RunUntil([&] {
    raise();
    return bool(_world->Find<MatchMakingMain>());
  }));
  _world->Step(5, 0.5f);
  LeavePicture("Search");
  ASSERT_TRUE(RunUntil([&steps] { return steps > 0; }));
  ASSERT_TRUE(Engine::RepeatUntil([&steps] { return steps > 1; }, [this] { _world->Step(0.1f); }))
      << "while nobody comes, he looks farther";
  std::optional<int64_t> range;
  EventDelegate::TrackingEndMatchmakingEvent.Add([&range](const EventDelegate::Properties& search) {
    range = GetProperty<int64_t>(search, "mm_player_power_score_range");
  });
  Engine::Tap(
      *Orvex::FindObject(_world->Find<MatchMakingMain>()->Owner(), "_cancelButton")->Get<Engine::Button>());
  EXPECT_EQ(range, 100) << "so far has he looked in the second step";
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([this] {
    const auto page = _world->Find<MainMenuBattleController>();
    return page && page->Owner().IsActive();
  })) << "back on the page from which he came";
}

}  // namespace
}  // namespace Zal
