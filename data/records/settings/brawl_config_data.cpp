/*
 * Ties the brawl's rules to their data keys, which here are the full field names; renaming a field
 * leaves its key as it is.
 */
#include "data/records/settings/brawl_config_data.h"

namespace Zal {

void BrawlConfigData::Describe(Fields& fields) {
  fields("TrophyLossMatchThreshold", TrophyLossMatchThreshold);
  fields("TrophyLossMultiplier", TrophyLossMultiplier);
  fields("BrawlDailyRewardType", BrawlDailyRewardType);
  fields("BrawlDailyCoinRewards", BrawlDailyCoinRewards);
}

}  // namespace Zal
