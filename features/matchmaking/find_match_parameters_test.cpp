#include "features/matchmaking/find_match_parameters.h"

#include "battle/match/match_fixture.h"
#include "commands/tournaments/tournament_events.h"
#include "features/live_events/fake_live_events.h"
#include "features/matchmaking/cheater_check.h"
#include "features/tournaments/tournament_event_manager.h"

namespace Zal {
namespace {

class FindMatchParametersTest : public MatchFixture {
 protected:
  FindMatchParametersTest() {
    if (!TournamentEventManager::IsValid()) _world.AddObject("Tournaments").Add<TournamentEventManager>();
    _match.Settings.GameMode = GameMode::Seasonal;
  }
  static FindMatchParameters SearchWith(int32_t trophies) {
    PlayerSave::Instance().PlayerStatus->Trophies = trophies;
    return FindMatchParameters::ForPvP(0);
  }
};

TEST_F(FindMatchParametersTest, PlayersOfASeasonMeetAndCheatersAmongThemselves) {
  EXPECT_EQ(FindMatchParameters::PoolHash(""), 371857150);
  EXPECT_EQ(FindMatchParameters::PoolHash("abc"), 1099313834);
  EXPECT_EQ(SearchWith(100).Bracket, "season") << "none runs";

  FakeLiveEvents events{_world};
  const auto season = events.Add<TournamentEvent>("abc", {-1, 100});
  season->Settings.Type = TournamentType::Seasonal;
  season->EndDeltaTime = 50;
  events.Fetch();
  EXPECT_EQ(SearchWith(100).Bracket, "season_1099313834");
  PlayerSave::Instance().Set(CheaterFlag{.IsCheater = true});
  EXPECT_EQ(SearchWith(100).Bracket, "season_cheaters_1099313834");
}

TEST_F(FindMatchParametersTest, TheBestMeetWhateverTheirDistance) {
  const FindMatchParameters search = SearchWith(3300);
  ASSERT_FALSE(search.Steps.empty());
  const auto request = search.RequestFor(search.Steps.front());
  const auto arena = DataManager::Instance().GetMyAccountCurrentArenaData();
  EXPECT_EQ(request->MatchPointsHigh, arena->GetTrophyCeiling(search.BaseValue, search.MatchmakingList));
  EXPECT_LE(request->MatchPointsLow, arena->TrophiesNeeded);
}

TEST_F(FindMatchParametersTest, WhateverItsLimitsASearchHoldsThePlayersOwnScore) {
  FindMatchParameters search = SearchWith(100);
  search.MinValue = 500;
  search.MaxValue = 900;
  EXPECT_TRUE(search.RequestFor({50, 5})->IsValid());
}

TEST_F(FindMatchParametersTest, TheFirstStepSaysHowLongOthersWaitAndTheLastLastsUntilTheEnd) {
  FindMatchParameters search;
  search.Steps = {{100, 5}, {200, 8}, {400, 10}};
  search.MaxDuration = 30;
  EXPECT_EQ(search.SecondsOf(1), 5);
  EXPECT_EQ(search.SecondsOf(2), 20);
}

}  // namespace
}  // namespace Zal
