/*
 * Ties the settings for the rating question to their short keys.
 */
#include "data/records/settings/rate_this_app_config.h"

namespace Zal {

void RateThisAppConfig::Describe(Fields& fields) {
  fields("wdtr", WaitingDaysToRemind);
  fields("lcr", LootCreatureRarity);
}

}  // namespace Zal
