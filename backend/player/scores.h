// The rankings, one for each leaderboard. Lists, ranks after battles and prizes are all read from them, so that they agree.
// Live events bring the leaderboards' ids (docs/live_events.md); whoever is ranked is an account or an alliance:
//
//   RankingOf(world, championship.CurrentLeaderboardId).Put(alliance.Id, points);
//   RankingOf(world, championship.CurrentLeaderboardId).RankOf(alliance.Id);   // from 1 on, or 0
#pragma once
#include "backend/framework/world.h"
#include "base/values/dictionary.h"

namespace Backend {

struct Score {
  void Describe(Engine::Fields& fields);
  int64_t Present = 0, Highest = 0;
};

class Ranking {
 public:
  static constexpr const char* KIND = "ranking";
  void Describe(Engine::Fields& fields) { fields("scores", _scores); }

  // The score by which he is ranked from now on.
  void Put(int64_t entity, int64_t score);
  // For what is counted up.
  void Add(int64_t entity, int64_t points) { Put(entity, ScoreOf(entity).Present + points); }
  void Remove(int64_t entity) { _scores.Remove(entity); }

  bool Has(int64_t entity) const { return _scores.Contains(entity); }
  // Nothing for who isn't in it.
  Score ScoreOf(int64_t entity) const;
  // Equals share a place. 0 for who isn't in it.
  int64_t RankOf(int64_t entity) const;

  struct Place {
    int64_t Entity = 0, Score = 0, Rank = 0;
  };
  // The best ones first.
  std::vector<Place> Places() const;

 private:
  Orvex::Dictionary<int64_t, Score> _scores;
};

// An empty one when nobody is in it yet.
Ranking& RankingOf(World& world, int64_t leaderboard);

// In the elite arena, victories count first, and then who has lost less often.
int64_t EliteScore(int64_t victories, int64_t defeats);
// The same score after one more battle; 0 for none yet.
int64_t EliteScoreAfter(int64_t score, bool isWon);

}  // namespace Backend
