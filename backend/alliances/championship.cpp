/*
 * Keeps the points that members earn for their alliance on one leaderboard, and ranks the alliance
 * by them. Every change goes through the longer AddPoints: it changes the member's stored points,
 * reckons the total anew and puts that into the ranking. The shorter one only finds the player's
 * alliance and the running championship first.
 */
#include "backend/alliances/championship.h"

#include <algorithm>
#include <numeric>

#include "backend/framework/live_events.h"
#include "backend/player/scores.h"
#include "base/values/units_of_time.h"

namespace Backend {

using Engine::Ptr;
using Zal::IAllianceChampionshipEvent;

// Members are sorted by account, not by points, so a copy is sorted before it is cut: of 52
// members, the two with the fewest points add nothing.
int64_t ChampionshipPoints::Total() const {
  std::vector<int64_t> points;
  for (const auto& [_, each] : Members) points.push_back(each);
  std::ranges::sort(points, std::greater());
  if (points.size() > COUNTING_MEMBERS) points.resize(COUNTING_MEMBERS);
  return std::accumulate(points.begin(), points.end(), int64_t(0));
}

int64_t ChampionshipPoints::Of(int64_t account) const {
  const auto member = Members.find(std::to_string(account));
  return member == Members.end() ? 0 : member->second;
}

ChampionshipPoints& PointsOf(World& world, int64_t leaderboard, int64_t alliance) {
  return world.States.Get<ChampionshipPoints>(std::to_string(leaderboard) + "/" + std::to_string(alliance));
}

Ptr<IAllianceChampionshipEvent> RunningChampionship(World& world) {
  const int64_t now = world.Clock.Time();
  for (const auto& event : EventsNow<IAllianceChampionshipEvent>(world))
    if (!event->IsChampionshipOver(now) && event->IsValid()) return event;
  return nullptr;
}

Ptr<IAllianceChampionshipEvent> FindChampionship(World& world, int64_t leaderboard) {
  constexpr int64_t LONG_AGO = 60 * Orvex::MS_PER_DAY;
  const int64_t now = world.Clock.Time();
  for (const auto& event : EventsDuring<IAllianceChampionshipEvent>(world, now - LONG_AGO, now + 1))
    if (event->CurrentLeaderboardId == leaderboard) return event;
  return nullptr;
}

// Points may be negative, but nobody falls below zero: 20 and then -30 leave 0, not -10.
void AddPoints(World& world, int64_t leaderboard, int64_t alliance, int64_t account, int64_t points) {
  ChampionshipPoints& all = PointsOf(world, leaderboard, alliance);
  int64_t& own = all.Members[std::to_string(account)];
  own = std::max<int64_t>(own + points, 0);
  RankingOf(world, leaderboard).Put(alliance, all.Total());
}

// Unlike the other one, this ignores zero and negative points.
int64_t AddPoints(Account& player, int64_t points) {
  const Alliance* const alliance = AllianceOf(player);
  const auto championship = alliance && points > 0 ? RunningChampionship(player.World) : nullptr;
  if (!championship) return 0;
  AddPoints(player.World, championship->CurrentLeaderboardId, alliance->Id, player.Id, points);
  return points;
}

}  // namespace Backend
