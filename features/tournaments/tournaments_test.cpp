#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "commands/tournaments/tournament_events.h"
#include "commands/tournaments/tournament_save.h"
#include "features/live_events/fake_live_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "ui/widgets/badges/call_to_action_dispatcher.h"

namespace Zal {
namespace {

using testing::ElementsAre;

class TournamentsTest : public testing::Test {
 protected:
  Ptr<TournamentEventV2> Add(const std::string& id, TournamentType type, FakeLiveEvents::Window window,
                             int64_t opens, int64_t closes) {
    const auto tournament = _events.Add<TournamentEventV2>(id, window);
    tournament->Tournament->Settings.Type = type;
    tournament->StartDeltaTime = opens;
    tournament->EndDeltaTime = closes;
    return tournament;
  }
  static void Enter(const std::string& id) {
    PlayerSave::Instance().Get<TournamentSave>().Progressions[id].EventId = id;
  }
  static std::vector<std::string> IdsOf(const TournamentEventManager::Tournaments& tournaments) {
    std::vector<std::string> ids;
    for (const auto& tournament : tournaments) ids.push_back(tournament->TrackingId);
    return ids;
  }

  Engine::World _world;
  FakeLiveEvents _events{_world};
  TournamentEventManager& _manager = _world.AddObject("Tournaments").Add<TournamentEventManager>();
};

TEST_F(TournamentsTest, GoFromTheirOpeningToTheirClose) {
  const auto tournament = Add("cup", TournamentType::SpecialEvent, {0, 100}, 2, 5);
  EXPECT_FALSE(tournament->IsRunning() || tournament->IsOver());
  _events.Pass(2.1);
  EXPECT_TRUE(tournament->IsRunning());
  _events.Pass(3);
  EXPECT_TRUE(!tournament->IsRunning() && tournament->IsOver()) << "though its event goes on";
  const int64_t close = tournament->GetTournamentCloseTimeInMillisec();
  EXPECT_FALSE(tournament->IsRankCalculationDone(close + 299'999));
  EXPECT_TRUE(tournament->IsRankCalculationDone(close + 5 * Orvex::MS_PER_MINUTE));
}

TEST_F(TournamentsTest, AreListedByWhatThePlayerCanDo) {
  constexpr auto CUP = TournamentType::SpecialEvent;
  Add("later", CUP, {-1, 100}, 10, 20);
  Add("running", CUP, {-2, 100}, 0, 20);
  Add("missed", CUP, {-30, 100}, 0, 20);
  Add("played", CUP, {-31, 100}, 0, 20);
  Add("nothing", TournamentType::Invalid, {-1, 100}, 0, 20);
  Add("season", TournamentType::Seasonal, {-1, 100}, 0, 20);
  _events.Fetch();
  Enter("played");
  EXPECT_THAT(IdsOf(_manager.GetAllActiveTournaments(CUP)), ElementsAre("running"));
  EXPECT_THAT(IdsOf(_manager.GetAllUpcomingTournaments(CUP)), ElementsAre("later"));
  EXPECT_THAT(IdsOf(_manager.GetAllEndedTournaments(CUP)), ElementsAre("missed"));
  EXPECT_THAT(IdsOf(_manager.GetAllTournamentsNotCollected(CUP)), ElementsAre("played"));
  EXPECT_EQ(_manager.GetCurrentSeasonalTournament()->TrackingId, "season");
  EXPECT_FALSE(_manager.GetTournament("nothing"));
  PlayerSave::Instance().Get<TournamentSave>().Find("played")->RewardCollected = true;
  EXPECT_THAT(IdsOf(_manager.GetAllEndedTournaments(CUP)), ElementsAre("played", "missed"));
}

TEST_F(TournamentsTest, NobodyIsSentToPrizesThatHeHasntWon) {
  const auto cup = Add("cup", TournamentType::SpecialEvent, {-31, 100}, 0, 20);
  const auto bracket = New<PrizeBracketObject>();
  bracket->Score = 10;
  bracket->Rewards = {New<RewardItemObject>()};
  cup->TournamentData = New<TournamentDataObject>();
  cup->TournamentData->PrizeBrackets = New<PrizeBracketListObject>();
  cup->TournamentData->PrizeBrackets->PrizeBrackets = {bracket};
  _events.Fetch();
  Enter("cup");
  TournamentProgression& own = *PlayerSave::Instance().Get<TournamentSave>().Find("cup");
  const auto isWaiting = [&](int64_t rank, int64_t medals) {
    own.FinalRank = rank;
    own.HighScore = medals;
    return !_manager.GetAllTournamentsNotCollected(TournamentType::SpecialEvent).empty();
  };
  EXPECT_TRUE(isWaiting(5, 10));
  EXPECT_FALSE(isWaiting(5, 9));
  EXPECT_FALSE(isWaiting(0, 10)) << "he has only entered";
}

TEST_F(TournamentsTest, NobodyIsCalledToAPrizeThatHasExpired) {
  Add("played", TournamentType::SpecialEvent, {-30, 10}, 0, 20);
  _events.Fetch();
  Enter("played");
  const auto isCalled = [] { return CallToActionDispatcher::Instance().HasAction("played"); };
  _manager.RefreshTournamentCallToAction(TournamentType::SpecialEvent);
  EXPECT_TRUE(isCalled());
  _events.Pass(11);
  EXPECT_FALSE(isCalled());
}

}  // namespace
}  // namespace Zal
