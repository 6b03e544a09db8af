// A player enters a tournament, fights in it, and is paid once it is over; and he finds his way into a brawl.
#include "features/matchmaking/match_making_main.h"
#include "features/tournaments/tournament_event_manager.h"
#include "features/tournaments/tournament_save.h"
#include "session/player/player_save.h"
#include "tests/journeys/game_fixture.h"
#include "tests/journeys/quick_player.h"
#include "ui/battle_tab/main_menu_battle_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/results/result_layout_controller.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/team_selection/pve_team_select_controller.h"
#include "ui/tournaments/popup_tournament_detail.h"
#include "ui/tournaments/popup_tournament_list.h"

namespace Zal {
namespace {

class TournamentJourney : public GameFixture {
 protected:
  static constexpr auto CUP = TournamentType::SpecialEvent;

  bool OpenBattlePage() {
    if (!RunUntilState(GameState::MainMenu)) return false;
    if (!RunUntil([] { return ScrollRectSnap::IsValid(); })) return false;
    _world->Step(5, 0.1f);
    ScrollRectSnap::Instance().TriggerToggle(MainMenuIndexes::BATTLE_INDEX);
    const bool isThere = RunUntil([this] { return bool(_world->Find<MainMenuBattleController>()); });
    _world->Step(20, 0.05f);
    return isThere;
  }
  void TapPart(Engine::SceneObject& screen, std::string_view name) {
    Engine::Tap(*Orvex::FindObject(screen, name)->GetBelow<Engine::Button>());
    _world->Step(10, 0.05f);
  }
  void TapOnPopup(std::string_view name) { TapPart(*PopupManager::Instance().GetLastPopupOpened(), name); }
  static TournamentSave& Save() { return PlayerSave::Instance().Get<TournamentSave>(); }
  // Nobody else searches, so the computer comes. Then the server waits only so long for the arena to load.
  bool GetIntoBattle() {
    if (!RunUntil([this] { return bool(_world->Find<MatchMakingMain>()); })) return false;
    _world->Step(10, 0.01f);
    return Engine::RepeatUntil([] { return MatchController::Instance().IsMatchStarted(); },
                               [this] {
                                 if (MatchController::Instance().MatchLoopUUID().empty())
                                   Backend().Servers()->Advance(Orvex::TimeSpan::FromSeconds(1));
                                 _world->Step(0.1f);
                               });
  }
};

TEST_F(TournamentJourney, APlayerFightsInATournamentAndIsPaidAfterIt) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 20});
  Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
  ASSERT_TRUE(OpenBattlePage());
  LeavePicture("BattlePageWithTournaments");
  TapPart(_world->Find<MainMenuBattleController>()->Owner(), "_tournamentButton");
  ASSERT_TRUE(PopupManager::Instance().IsPopupOpen(PopupTournamentListController::POPUP_ID));
  LeavePicture("Tournaments");
  const auto tournament = TournamentEventManager::Instance().GetAllActiveTournaments(CUP).at(0);
  const std::string id = tournament->TrackingId;
  TapOnPopup("_openButton");
  ASSERT_TRUE(PopupManager::Instance().IsPopupOpen(PopupTournamentDetail::POPUP_ID));
  _world->Step(40, 0.05f);
  LeavePicture("Tournament");
  TapOnPopup("_editButton");
  LeavePicture("TournamentTeam");
  TapOnPopup("_closeButton");
  TapOnPopup("_startButton");
  ASSERT_TRUE(RunUntil([&id] { return Save().IsSubscribedToTournament(id); }));
  _world->Step(10, 0.05f);
  TapOnPopup("_startButton");
  ASSERT_TRUE(GetIntoBattle());
  EXPECT_EQ(MatchController::Instance().Settings.GameMode, GameMode::Tournament);
  QuickPlayer player;
  ASSERT_TRUE(Engine::RepeatUntil([this] { return bool(_world->Find<ResultLayoutController>()); },
                                  [&] {
                                    player.Play();
                                    _world->Step(0.5f);
                                  }));

  StartGame(Player::IsAbsent);
  const int64_t left =
      tournament->GetTournamentCloseTimeInMillisec() - Engine::World::Current().Clock.UnixMilliseconds();
  Backend().Servers()->Advance(Orvex::TimeSpan::FromMilliseconds(left + 600'000));
  ASSERT_TRUE(OpenBattlePage());
  EXPECT_EQ(Save().GetBattleCount(id), 1);
  const auto over = TournamentEventManager::Instance().GetEarliestTournamentNotCollected(CUP);
  ASSERT_TRUE(over && over->TrackingId == id);
  PopupTournamentDetail::OpenFor(over);
  _world->Step(10, 0.05f);
  LeavePicture("TournamentIsOver");
  TapOnPopup("_startButton");
  ASSERT_TRUE(RunUntil([&id] { return Save().IsRewardCollected(id); }));
  EXPECT_EQ(Save().GetPlayerRank(id), 1) << "he was alone";
}

TEST_F(TournamentJourney, ABrawlIsChosenOnTheBattlePage) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 20});
  Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
  ASSERT_TRUE(OpenBattlePage());
  const auto page = _world->Find<MainMenuBattleController>();
  const auto modes = page->Owner().GetBelow<BattleModeDropdownController>();
  modes->SetMode(GameMode::Brawl);
  ASSERT_TRUE(modes->IsBrawlSelected()) << "one runs";
  const auto tapBattle = [&] {
    TapPart(page->Owner().GetBelow<StartBattleButtonController>()->Owner(), "_startBattleButton");
  };
  tapBattle();
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(); }))
      << "after the crests' exchange";
  _world->Step(10, 0.05f);
  LeavePicture("BrawlInfo");
  TapOnPopup("_closeButton");
  ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().PlayerStatus->HasSeenBrawlInfoPopup; }));
  tapBattle();
  ASSERT_TRUE(PopupManager::Instance().IsPopupOpen(PveTeamSelectController::POPUP_ID));
  const auto selection = PopupManager::Instance().GetLastPopupOpened()->Get<PveTeamSelectController>();
  for (const auto& creature : PlayerSave::Instance().OwnedCreatures()) {
    if (selection->Owner().GetBelow<CreaturePicker>())
      selection->Owner().GetBelow<CreaturePicker>()->Picked.Raise(creature);
    _world->Step(5, 0.05f);
    // He could make it stronger before.
    if (PopupManager::Instance().IsPopupOpen(PopupTwoActionWithBack::POPUP_ID)) TapOnPopup("_secondButton");
  }
  _world->Step(5, 0.05f);
  LeavePicture("BrawlTeam");
  TapOnPopup("_startButton");
  ASSERT_TRUE(GetIntoBattle());
  EXPECT_EQ(MatchController::Instance().Settings.GameMode, GameMode::Brawl);
  EXPECT_EQ(MatchController::Instance().GetAllPlayerSeatId().size(), 8u);
}

}  // namespace
}  // namespace Zal
