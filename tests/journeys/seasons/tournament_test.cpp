// A player enters a tournament, fights in it, and is paid once it is over; and he finds his way into a brawl.
#include "battle/commands/cheat_commands.h"
#include "commands/tournaments/tournament_save.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/resource_manager.h"
#include "tests/journeys/fixtures/battle_page_fixture.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/team_selection/pve_team_select_controller.h"
#include "ui/tournaments/popup_season_reward_cap.h"
#include "ui/tournaments/popup_tournament_detail.h"
#include "ui/tournaments/popup_tournament_list.h"

namespace Zal {
namespace {

class TournamentJourney : public BattlePageFixture {
 protected:
  static constexpr auto CUP = TournamentType::SpecialEvent;
  static constexpr auto CRESTS = static_cast<int32_t>(SorvelResourceType::BrawlCoins);

  static TournamentSave& Save() { return PlayerSave::Instance().Get<TournamentSave>(); }
  // The player comes back when its ranks are known.
  void ComeBackAfter(const ITournamentEvent& tournament) {
    StartGame(Player::IsAbsent);
    const int64_t left = tournament.GetTournamentCloseTimeInMillisec() +
                         2 * ITournamentEvent::COMPUTING_DELTA_TIME -
                         Engine::World::Current().Clock.UnixMilliseconds();
    Backend().Servers()->Advance(Orvex::TimeSpan::FromMilliseconds(left));
  }
  // He needs the developers' commands.
  static void WinAtOnce() {
    const auto wanted = New<Parameters>();
    wanted->addParam(BattleCheatParameters::CHEAT_ENDMATCH_CONDITION, CheatEndMatchCondition::Win);
    EventDelegate::OnExecuteCommand(CommandIds::CHEAT_END_MATCH, wanted);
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
  ASSERT_TRUE(FightToResult());

  ComeBackAfter(*tournament);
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

TEST_F(TournamentJourney, ASeasonLeadsFromTheBattlePageToItsRewardsAndTheNextOne) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 20});
  Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
  constexpr auto SEASON = TournamentType::Seasonal;
  const auto current = [] {
    return TournamentEventManager::Instance().GetEarliestTournamentSubscribed(SEASON);
  };
  ASSERT_TRUE(CollectFirstArena());
  ASSERT_TRUE(OpenBattlePage());
  TapBattle();
  ASSERT_TRUE(RunUntil([&] { return bool(current()); }));
  const auto season = current();
  const std::string id = season->TrackingId;
  TapBattle();
  ASSERT_TRUE(GetIntoBattle());
  EXPECT_EQ(MatchController::Instance().Settings.GameMode, GameMode::Seasonal);
  ASSERT_TRUE(FightToResult());
  LeaveResult();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));

  ComeBackAfter(*season);
  ASSERT_TRUE(OpenBattlePage());
  LeavePicture("SeasonIsOver");
  TapBattle();
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(PopupSeasonRewardCap::POPUP_ID); }));
  _world->Step(10, 0.05f);
  LeavePicture("SeasonRewards");
  EXPECT_TRUE(Save().IsRewardCollected(id));
  TapOnPopup("_collectButton");
  EXPECT_TRUE(RunUntil([&] { return bool(current()); })) << "he is in the next one";
  _world->Step(20, 0.05f);
  LeavePicture("NextSeason");
}

TEST_F(TournamentJourney, ABrawlLeadsFromTheBattlePageToItsCrests) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 20});
  DefineCommands<BattleCheatInterfaceManager>(*_world);
  Backend().Change([](Backend::Settings& settings) {
    settings.BattlePace = 0;
    settings.IsForDevelopers = true;
  });
  ASSERT_TRUE(CollectFirstArena());
  ASSERT_TRUE(OpenBattlePage());
  const auto page = _world->Find<MainMenuBattleController>();
  const auto modes = page->Owner().GetBelow<BattleModeDropdownController>();
  modes->SetMode(GameMode::Brawl);
  ASSERT_TRUE(modes->IsBrawlSelected()) << "one runs";
  TapBattle();
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(); }))
      << "after the crests' exchange";
  _world->Step(10, 0.05f);
  LeavePicture("BrawlInfo");
  TapOnPopup("_closeButton");
  ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().PlayerStatus->HasSeenBrawlInfoPopup; }));
  TapBattle();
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
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<MatchMakingMain>()); }));
  EXPECT_TRUE(RunUntil([] { return !PopupManager::Instance().IsPopupOpen(); })) << "he sees the search";
  LeavePicture("BrawlSearch");
  ASSERT_TRUE(GetIntoBattle());
  EXPECT_EQ(MatchController::Instance().Settings.GameMode, GameMode::Brawl);
  EXPECT_EQ(MatchController::Instance().GetAllPlayerSeatId().size(), 8u);
  ASSERT_TRUE(
      RunUntil([] { return MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice; }));
  WinAtOnce();
  ASSERT_TRUE(FightToResult());
  _world->Step(20, 0.1f);
  LeavePicture("BrawlWon");
  LeaveResult();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(TapThroughRewards());
  EXPECT_GT(ResourceManager::Instance().GetCurrencyAmount(CRESTS), 0);
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<BrawlCrestHudController>()); }))
      << "ready for the next one";
  _world->Step(40, 0.05f);
  LeavePicture("BrawlPaid");
}

}  // namespace
}  // namespace Zal
