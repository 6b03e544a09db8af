// What alliances have reached in championships: the points of each member, of which those of the best fifty count. Rankings
// (backend/player/scores.h) have the sums.
//
//   AddPoints(player, 30);   // in whichever championship runs
#pragma once
#include "backend/alliances/alliance.h"
#include "commands/alliance/championship_event.h"

namespace Backend {

struct ChampionshipPoints {
  static constexpr const char* KIND = "championship_points";
  static constexpr size_t COUNTING_MEMBERS = 50;
  void Describe(Engine::Fields& fields) { fields("members", Members); }
  int64_t Total() const;
  int64_t Of(int64_t account) const;
  std::map<std::string, int64_t> Members;  // by account
};

ChampionshipPoints& PointsOf(World& world, int64_t leaderboard, int64_t alliance);
// None when none runs, or the alliances only collect for it.
Engine::Ptr<Zal::IAllianceChampionshipEvent> RunningChampionship(World& world);
// The one of a leaderboard, also while alliances collect for it, or when the next one has begun; else none.
Engine::Ptr<Zal::IAllianceChampionshipEvent> FindChampionship(World& world, int64_t leaderboard);

// Answers how many his alliance has got: none without one, or without a championship.
int64_t AddPoints(Account& player, int64_t points);
void AddPoints(World& world, int64_t leaderboard, int64_t alliance, int64_t account, int64_t points);

}  // namespace Backend
