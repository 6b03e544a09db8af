/*
 * Pairs each setting that tours share with its data key; the defaults stand with the members.
 */
#include "data/records/map/tour_config.h"

#include "data/records/map/rarity_costs.h"

namespace Zal {

void TourConfig::Describe(Fields& fields) {
  fields("rc", ReplayCost);
  fields("rsc", RestoreCost);
  fields("nmsn", NodeMapSceneName);
  fields("atid", ArenaTypeId);
  fields("mtr", MinTimeRemaining);
  fields("ii", IntroIcon);
}

}  // namespace Zal
