// The rules of the brawl, the mode of four against four.
#pragma once
#include "data/records/battles/arena_static_data.h"

namespace Zal {

struct BrawlConfigData : Record {
  static constexpr std::string_view CONFIG_KEY = "BRAWL_CFG";

  // In a player's first brawls, as many as this, a defeat costs the trophies times the multiplier.
  int32_t TrophyLossMatchThreshold = 10;
  int32_t TrophyLossMultiplier = 3;
  DataLink<RewardCurrencyData> BrawlDailyRewardType;   // what the daily reward is paid in
  std::vector<DailyCoinReward> BrawlDailyCoinRewards;  // from the lowest step to the highest

  void Describe(Fields& fields) override;
};
using BrawlConfigDataWrapper = AuthoredObjectWrapper<BrawlConfigData>;

}  // namespace Zal
