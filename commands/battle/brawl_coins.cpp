/*
 * Counts the coins for a day's brawl victories from the steps in BrawlConfigData; without that
 * configuration there are no steps and the result is 0.
 */
#include "commands/battle/brawl_coins.h"

#include <algorithm>

#include "data/framework/assets_manager.h"
#include "data/records/settings/brawl_config_data.h"

namespace Zal {

namespace {

std::vector<DailyCoinReward> CoinSteps() {
  const auto config = GetConfiguration<BrawlConfigData>();
  return config ? config->BrawlDailyCoinRewards : std::vector<DailyCoinReward>();
}

}  // namespace

// Each step pays for the victories beyond the step before.
int64_t BrawlUtils::GetDailyBrawlCoinsWon(int64_t brawlDailyVictoryCount) {
  int64_t paid = 0, coins = 0;
  for (const DailyCoinReward& step : CoinSteps()) {
    // With steps of 100 coins up to 3 victories and 50 up to 10, 5 victories give 3 * 100 + 2 * 50
    // = 400. The steps must come with rising maximums; one that isn't above what is already paid
    // adds nothing.
    const int64_t victories = std::min<int64_t>(brawlDailyVictoryCount, step.DailyVictoryMax) - paid;
    if (victories <= 0) continue;
    coins += step.Coins * victories;
    paid += victories;
  }
  return coins;
}

// No step's maximum exceeds this count, so each step pays in full.
int64_t BrawlUtils::GetDailyBrawlCoinsLimit() { return GetDailyBrawlCoinsWon(INT64_MAX); }

}  // namespace Zal
