// What the popup at the end of a season is told (ui/tournaments/popup_season_reward_cap.h).
#pragma once
#include "core/params/parameter_key.h"
#include "features/rewards/reward_collect_controller.h"

namespace Zal {

struct SeasonEndParameters {
  static constexpr Key<std::string> TOURNAMENT_ID = "id";
  static constexpr Key<int64_t> RANK = "PlayerTournamentRank";
  static constexpr Key<RewardCollection> REWARDS = "rwl";
};

}  // namespace Zal
