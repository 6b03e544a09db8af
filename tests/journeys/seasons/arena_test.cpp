// A player opens the battle page and fights in the arena.
#include "features/tournaments/tournament_event_manager.h"
#include "fx/interface/arena_unlock_animation.h"
#include "tests/journeys/fixtures/battle_page_fixture.h"
#include "ui/arenas/arena_info_screen.h"
#include "ui/battle_tab/battle_mode_menu_controller.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {
namespace {

class ArenaJourney : public BattlePageFixture {
 protected:
  // The button leads there first.
  void EnterSeason() {
    TapBattle();
    ASSERT_TRUE(RunUntil([] {
      return bool(
          TournamentEventManager::Instance().GetEarliestTournamentSubscribed(TournamentType::Seasonal));
    }));
    _world->Step(2, 0.05f);
  }
};

TEST_F(ArenaJourney, ANewPlayerBeginsABattle) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(OpenBattlePage());
  LeavePicture("BattlePage");
  EnterSeason();
  TapBattle();
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<MatchMakingMain>()); }));
  _world->Step(2, 0.01f);
  LeavePicture("MatchMaking");
  ASSERT_TRUE(RunUntilState(GameState::Battle));
  ASSERT_TRUE(RunUntil([] { return MatchController::Instance().IsMatchStarted(); }));
  LeavePicture("ArenaBattle");
}

TEST_F(ArenaJourney, TheFirstArenaIsCelebratedOnceAndBringsItsReward) {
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

TEST_F(ArenaJourney, APlayerLooksForOthersAndGivesUp) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(OpenBattlePage());
  EnterSeason();
  PlayerSave::Instance().PlayerStatus->Trophies = 400;  // where others are looked for
  TapBattle();
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<MatchMakingMain>()); }));
  _world->Step(5, 0.5f);
  LeavePicture("Search");
  Engine::Tap(
      *Orvex::FindObject(_world->Find<MatchMakingMain>()->Owner(), "_cancelButton")->Get<Engine::Button>());
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([this] {
    const auto page = _world->Find<MainMenuBattleController>();
    return page && page->Owner().IsActive();
  })) << "back on the page from which he came";
}

TEST_F(ArenaJourney, TheFirstMissionOfTheCampaignAsksForATeam) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(OpenBattlePage());
  Engine::Tap(*Orvex::FindObject(_world->Find<BattleModeMenuController>()->Owner(), "_campaignTab")
                   ->Get<Engine::Toggle>());
  _world->Step(5, 0.05f);
  LeavePicture("Campaign");
  Engine::Tap(
      *Orvex::FindObject(_world->Find<CampaignPage>()->Owner(), "_startButton")->Get<Engine::Button>());
  ASSERT_TRUE(
      RunUntil([] { return PopupManager::Instance().IsPopupOpen(PveTeamSelectController::POPUP_ID); }));
}

}  // namespace
}  // namespace Zal
