// The rankings that the client knows, and how players stand in them. Main thread only.
//
//   LeaderboardProvider::Instance().Get(championship.CurrentLeaderboardId, LeaderboardType::Guild)->Refresh();
//   LeaderboardProvider::Instance().GetPlayerEntry(season).Rank
//   const auto asked = LeaderboardProvider::GetScores(accounts);     // of the season
#pragma once
#include <functional>
#include <map>
#include <set>
#include <vector>

#include "core/singleton/component_singleton.h"
#include "engine/tasks/task.h"
#include "social/leaderboards/leaderboard.h"

namespace Zal {

// Which ranking is the season's, as long as there is one: features/tournaments says it.
struct SeasonalLeaderboard {
  std::function<int64_t()> GetId = [] { return int64_t(0); };
};

class LeaderboardProvider : public ComponentSingleton<LeaderboardProvider> {
 public:
  // There is one for each id that a live event brings.
  Ptr<Leaderboard> Get(int64_t id, LeaderboardType type = LeaderboardType::Player);

  // Each has no rank while nobody has asked for the leaderboard.
  LeaderboardEntry GetEntry(int64_t leaderboard, int64_t entity) const;
  LeaderboardEntry GetPlayerEntry(int64_t leaderboard) const;
  // In the season, of those whom the client has heard of.
  static LeaderboardEntry GetSeasonalEntry(int64_t entity);

  // Removes from the device whatever the server has no more.
  void KeepOnly(const std::set<int64_t>& active);

  // By account, in the season unless another leaderboard is named. Who isn't known has none.
  static Engine::Task<std::map<int64_t, int64_t>> GetScores(std::vector<int64_t> accounts,
                                                            std::optional<int64_t> leaderboard = {});

 private:
  std::map<int64_t, Ptr<Leaderboard>> _leaderboards;
};

}  // namespace Zal
