/*
 * Binds the fields of ad placements to short keys and finds a placement by its id and platform
 * together.
 */
#include "data/records/store/ads_configuration.h"

namespace Zal {

void AdPlacementData::Describe(Fields& fields) {
  fields("adk", AdKind);
  fields("adrp", Platform);
  fields("adid", Id);
  fields("adac", AnalyticsContext);
  fields("adrn", RewardName);
  fields("adra", RewardAmount);
  fields("addl", DailyLimit);
  fields("uil", ForceUseInventoryLimit);
  fields("aden", Enabled);
}

void AdsConfiguration::Describe(Fields& fields) { fields("adplm", AdsPlacements); }

Ptr<AdPlacementData> AdsConfiguration::Find(std::string_view id, int32_t platform) const {
  for (const Ptr<AdPlacementData>& placement : AdsPlacements) {
    // Empty entries are passed over. Enabled isn't looked at, so a placement that is switched off
    // can come back, too.
    if (placement && placement->Id == id && placement->Platform == platform) return placement;
  }
  return nullptr;
}

}  // namespace Zal
