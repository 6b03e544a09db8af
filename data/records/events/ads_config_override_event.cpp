/*
 * Reads the daily limits that a live event sets for ad placements and finds the one for a given
 * placement.
 */
#include "data/records/events/ads_config_override_event.h"

namespace Zal {

void DailyAdsLimitObject::Describe(Fields& fields) {
  fields("k", AdPlacementId);
  fields("v", AdDailyLimit);
}

void AdsConfigOverrideEvent::Describe(Fields& fields) { fields("dal", DailyAdsLimits); }

std::optional<int32_t> AdsConfigOverrideEvent::GetLimitOverridedValue(std::string_view adPlacementId) const {
  for (const auto& limit : DailyAdsLimits) {
    // Null entries are skipped and the first match wins. A limit of 0 is returned as a value,
    // which differs from having no override.
    if (limit && limit->AdPlacementId == adPlacementId) return limit->AdDailyLimit;
  }
  return std::nullopt;
}

}  // namespace Zal
