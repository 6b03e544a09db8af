// A player enters a tournament, fights in it, and is paid once it is over; and he finds his way into a brawl.
#include "base/values/units_of_time.h"
#include "battle/commands/cheat_commands.h"
#include "commands/framework/command_ids.h"
#include "commands/tournaments/tournament_save.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/command_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "fx/interface/data_icons.h"
#include "session/player/resource_manager.h"
#include "social/alliance/guild_actions.h"
#include "social/alliance/guild_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "tests/journeys/fixtures/battle_page_fixture.h"
#include "tests/journeys/fixtures/each_device.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/results/result_top_rank.h"
#include "ui/team_selection/pve_team_select_controller.h"
#include "ui/tournaments/popup_season_reward_cap.h"
#include "ui/tournaments/popup_tournament_detail.h"
#include "ui/tournaments/popup_tournament_list.h"

namespace Zal {

using Orvex::MS_PER_DAY;
using Orvex::MS_PER_WEEK;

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
  // The next championship of the alliances has begun by then.
  void GoToTuesday() {
    constexpr int64_t TUESDAY = 5 * MS_PER_DAY + MS_PER_DAY / 2;  // 1970 began on a Thursday
    const int64_t now = Engine::World::Current().Clock.UnixMilliseconds();
    const int64_t left = MS_PER_WEEK - (now - TUESDAY) % MS_PER_WEEK;
    Backend().Servers()->Advance(Orvex::TimeSpan::FromMilliseconds(left));
  }
  bool JoinAlliance() {
    const auto found = GuildProvider::GetProfile("Fern Keepers");
    if (!RunUntil([&found] { return found.IsDone(); })) return false;
    GuildActions::Join(found.Result()->GuildId.value_or(0)).Forget();
    return RunUntil([] { return GuildProvider::Instance().HasGuild(); });
  }
  // He needs the developers' commands.
  static void WinAtOnce() {
    const auto wanted = New<Parameters>();
    wanted->addParam(BattleCheatParameters::CHEAT_ENDMATCH_CONDITION, CheatEndMatchCondition::Win);
    EventDelegate::OnExecuteCommand(CommandIds::CHEAT_END_MATCH, wanted);
  }
};

class TournamentOnEachDevice : public OnEachDevice<TournamentJourney> {};
INSTANTIATE_TEST_SUITE_P(Devices, TournamentOnEachDevice, EACH_DEVICE, &NameOfDevice);

TEST_P(TournamentOnEachDevice, APlayerFightsInATournamentAndIsPaidAfterIt) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 20});
  DefineCommands<BattleCheatInterfaceManager>(*_world);
  Backend().Change([](Backend::Settings& settings) {
    settings.BattlePace = 0;
    settings.IsForDevelopers = true;
  });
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
  ASSERT_TRUE(
      RunUntil([] { return MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice; }));
  WinAtOnce();
  ASSERT_TRUE(FightToResult());

  ComeBackAfter(*tournament);
  ASSERT_TRUE(OpenBattlePage());
  EXPECT_EQ(Save().GetBattleCount(id), 1);
  const auto over = TournamentEventManager::Instance().GetEarliestTournamentNotCollected(CUP);
  ASSERT_TRUE(over && over->TrackingId == id);
  PopupTournamentDetail::OpenFor(over);
  _world->Step(10, 0.05f);
  LeavePicture("TournamentIsOver");
  TapOnPopup("_leaderboardButton");
  EXPECT_TRUE(RunUntil([] {
    return Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_medal")->IsActive();
  })) << "what they have won there";
  LeavePicture("TournamentRanking");
  TapOnPopup("_closeButton");
  TapOnPopup("_startButton");
  ASSERT_TRUE(RunUntil([&id] { return Save().IsRewardCollected(id); }));
  EXPECT_GT(Save().GetPlayerRank(id), 0) << "among his companions";
}

TEST_F(TournamentJourney, ABattleCountsForTheAllianceToo) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 20});
  Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
  GoToTuesday();
  ASSERT_TRUE(OpenBattlePage());
  ASSERT_TRUE(JoinAlliance());
  const auto all = TournamentEventManager::Instance().GetAllActiveTournaments(CUP);
  const auto found =
      std::ranges::find_if(all, [](const auto& each) { return ParticipationBonus::IsOffered(*each); });
  ASSERT_NE(found, all.end());
  const auto tournament = *found;
  const std::string& id = tournament->TrackingId;
  PopupTournamentDetail::OpenFor(tournament);
  _world->Step(10, 0.05f);
  TapOnPopup("_startButton");
  ASSERT_TRUE(RunUntil([&id] { return Save().IsSubscribedToTournament(id); }));
  _world->Step(10, 0.05f);
  LeavePicture("TournamentBonus");
  TapOnPopup("_startButton");
  ASSERT_TRUE(GetIntoBattle());
  ASSERT_TRUE(FightToResult());
  const auto result = _world->Find<ResultLayoutController>();
  // The computer has no place there, but one of his companions would have.
  const auto opponent = Orvex::FindObject(result->Owner(), "_opponentRank");
  EXPECT_FALSE(opponent->IsActive());
  const auto ranking = LeaderboardProvider::Instance().Get(tournament->CurrentLeaderboardId);
  ASSERT_TRUE(RunUntil([&ranking] { return !ranking->IsEmpty(); }));
  BattleResult other;
  other.TournamentId = id;
  other.OpponentId = ranking->Scores().TopScores.begin()->first;
  opponent->Get<ResultRank>()->ShowOpponent(other);
  EXPECT_TRUE(opponent->IsActive());
  _world->Step(100, 0.05f);
  EXPECT_TRUE(RunUntil([&id] { return Save().GetPlayerRank(id) > 0; }));
  _world->Step(20, 0.05f);
  LeavePicture("TournamentResult");
  EXPECT_TRUE(Orvex::FindObject(result->Owner(), "_alliance")->IsActive());
  if (Save().GetPlayerNumberOfTakedowns(id) == 0) return;  // he has defeated nobody
  LeaveResult();
  // A place among the first three is celebrated.
  if (const auto celebration = _world->Find<ResultTopRank>()) TapPart(celebration->Owner(), "CloseButton");

  // He comes back to the tournament, and sees them fly into the bar.
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<DataIconMovement>()); }));
  _world->Step(4, 0.05f);
  LeavePicture("TournamentTakedownsFly");
  _world->Step(60, 0.05f);
  LeavePicture("TournamentTakedownsCounted");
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

TEST_P(TournamentOnEachDevice, ABrawlLeadsFromTheBattlePageToItsCrests) {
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
  TapPart(_world->Find<BrawlNotification>()->Owner(), "_button");
  EXPECT_FALSE(_world->Find<BattleModeDropdownController>()->IsBrawlSelected()) << "back to the arena";
}

}  // namespace
}  // namespace Zal
