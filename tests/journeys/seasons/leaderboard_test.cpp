// Two players stand in a season's ranking, on a server that begins anew meanwhile, until the season pays one of them.
#include "analytics/hub/recorded_analytics.h"
#include "battle/commands/cheat_commands.h"
#include "battle/match/match_controller.h"
#include "commands/framework/command_ids.h"
#include "commands/tournaments/tournament_save.h"
#include "engine/core/contains.h"
#include "engine/interface/toggle.h"
#include "events/command_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "social/gamer_id_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "social/leaderboards/open_leaderboard.h"
#include "social/leaderboards/screens/popup_leaderboard.h"
#include "tests/journeys/fixtures/quick_player.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "ui/results/result_layout_controller.h"

namespace Zal {
namespace {

class LeaderboardJourney : public SharedBackendFixture {
 protected:
  static constexpr auto SEASON = TournamentType::Seasonal;
  static TournamentEventManager& Seasons() { return TournamentEventManager::Instance(); }
  static TournamentSave& Save() { return PlayerSave::Instance().Get<TournamentSave>(); }

  void PlayAs(const std::string& name, bool isNew = true) {
    StartGameAs(Words(name));
    DefineCommands<BattleCheatInterfaceManager>(*_world);
    if (isNew) ASSERT_TRUE(CollectFirstArena());
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
  }
  void EnterSeason() {
    Seasons().TryToSubscribeToTournament(*Seasons().GetEarliestTournamentNotSubscribed(SEASON));
    ASSERT_TRUE(RunUntil([] { return bool(Seasons().GetEarliestTournamentSubscribed(SEASON)); }));
  }
  void Win() {
    MatchController& match = MatchController::Instance();
    match.Settings.GameMode = GameMode::Seasonal;
    match.EventId = Seasons().GetEarliestTournamentSubscribed(SEASON)->TrackingId;
    match.SetAccountsIdInTheMatch({{match.MyAccountId}, {-30}});
    EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
    QuickPlayer player;
    const auto playUntil = [&](const std::function<bool()>& isOver) {
      return Engine::RepeatUntil(isOver, [&] { player.Play(), _world->Step(0.5f); });
    };
    ASSERT_TRUE(playUntil([&] { return match.CurrentPhase() == MatchPhase::ActionChoice; }));
    const auto wanted = New<Parameters>();
    wanted->addParam(BattleCheatParameters::CHEAT_ENDMATCH_CONDITION, CheatEndMatchCondition::Win);
    EventDelegate::OnExecuteCommand(CommandIds::CHEAT_END_MATCH, wanted);
    ASSERT_TRUE(playUntil([this] { return bool(_world->Find<ResultLayoutController>()); }));
    TapPart(_world->Find<ResultLayoutController>()->Owner(), "_continueButton");
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(TapThroughRewards());
  }
  // What he sees of himself there.
  LeaderboardEntry LookAtRanking(const Ptr<ITournamentEvent>& season, const std::string& picture) {
    const RecordedAnalytics reported;
    OpenLeaderboard(season);
    const auto ranking = LeaderboardProvider::Instance().Get(season->CurrentLeaderboardId);
    EXPECT_TRUE(RunUntil([&] { return ranking->GetEntry(ranking->GetFocusEntity()).IsRanked(); }));
    Engine::SceneObject& popup = *PopupManager::Instance().GetLastPopupOpened();
    EXPECT_TRUE(RunUntil([&] {
      return !Orvex::FindObject(popup, "_name")->Get<Engine::Text>()->GetText().empty();
    })) << "everybody has a name";
    _world->Step(10, 0.05f);
    LeavePicture(picture);
    Engine::Tap(*Orvex::FindObject(popup, "_friendsTab")->Get<Engine::Toggle>());
    const std::string name =
        GamerIdProvider::GetPseudoFromGamerId(GamerIdProvider::Instance().MyGamerInfo().GamerId);
    const int64_t score = ranking->GetEntry(ranking->GetFocusEntity()).Score;
    const std::string own = " | 1 | " + name + " | <sprite=7> " + std::to_string(score);
    EXPECT_TRUE(RunUntil([&] { return Engine::Contains(Read(popup), own + own); }))
        << "without friends, he is alone in the list, and stands below it: " << Read(popup);
    TapOnPopup("_closeButton");
    EXPECT_EQ(reported->CountOf("leaderboard_open"), 1) << "each visit is told of once";
    return ranking->GetEntry(ranking->GetFocusEntity());
  }
  // Two changes in a row, of which the server hears while it answers the first question.
  int CountAnswersToTwoChanges(const Ptr<ITournamentEvent>& season) {
    const auto ranking = LeaderboardProvider::Instance().Get(season->CurrentLeaderboardId);
    int answers = 0;
    Engine::Listeners listeners;
    listeners.Add(ranking->Refreshed, [&answers] { answers++; });
    ranking->Refresh(true);
    ranking->Refresh(true);
    EXPECT_TRUE(RunUntil([&answers] { return answers >= 4; }));
    const Engine::Task<> later = Engine::Delay(1);
    EXPECT_TRUE(RunUntil([&later] { return later.IsDone(); }));
    return answers;
  }
};

TEST_F(LeaderboardJourney, OneOvertakesAnotherWhomTheSeasonPaysAllTheSame) {
  StartBackend({.Level = 20});
  PlayAs("ann");
  EnterSeason();
  Win();
  const auto season = Seasons().GetEarliestTournamentSubscribed(SEASON);
  const LeaderboardEntry alone = LookAtRanking(season, "SeasonRanking");
  const int64_t ann = MatchController::Instance().MyAccountId;
  EXPECT_GT(alone.Score, 0);
  EXPECT_EQ(CountAnswersToTwoChanges(season), 4) << "each of its two parts is asked for once more";

  _world.reset();
  _backend.reset();
  StartBackend({.Level = 20});
  PlayAs("ben");
  EnterSeason();
  Win();
  Win();
  const auto same = Seasons().GetEarliestTournamentSubscribed(SEASON);
  const LeaderboardEntry ben = LookAtRanking(same, "SeasonRankingOfTheOther");
  const LeaderboardEntry seen = LeaderboardProvider::Instance().GetEntry(same->CurrentLeaderboardId, ann);
  EXPECT_EQ(seen.Score, alone.Score) << "the server has begun anew";
  EXPECT_LT(ben.Rank, seen.Rank) << "he has won more";

  const int64_t left = same->GetTournamentCloseTimeInMillisec() + 2 * ITournamentEvent::COMPUTING_DELTA_TIME -
                       Engine::World::Current().Clock.UnixMilliseconds();
  _world.reset();
  _backend->Advance(Orvex::TimeSpan::FromMilliseconds(left));
  PlayAs("ann", false);
  const auto over = Seasons().GetEarliestTournamentNotCollected(SEASON);
  ASSERT_TRUE(over);
  const LeaderboardEntry last = LookAtRanking(over, "SeasonIsOverRanking");
  EXPECT_GT(last.Rank, ben.Rank);
  EXPECT_EQ(Save().GetPlayerRank(over->TrackingId), last.Rank);
  const auto next = Seasons().GetEarliestTournamentNotSubscribed(SEASON);
  ASSERT_TRUE(next);
  EXPECT_EQ(next->PreviousLeaderboardId, over->CurrentLeaderboardId) << "it is the last season's list";
  Seasons().TryToCollectTournamentRewards(*over);
  ASSERT_TRUE(RunUntil([&] { return Save().IsRewardCollected(over->TrackingId); }));
  EXPECT_EQ(Save().GetPlayerRank(over->TrackingId), last.Rank);
}

}  // namespace
}  // namespace Zal
