// How far the player is in the growth guide, as far as its offers need to know. All maps are by the GUIDs of
// the authored records, all times in milliseconds since 1970.
#pragma once
#include <cstdint>
#include <string>

#include "base/values/dictionary.h"

namespace Zal {

struct GrowthGuideOfferSave {
  bool Purchased = false;
  int64_t ExpirationTimer = 0;
};

struct GrowthGuideDaySave {
  Orvex::Dictionary<std::string, GrowthGuideOfferSave> GrowthGuideOffers;
  int64_t DayUnlockTimer = 0;
};

struct GrowthGuideTrackSave {
  Orvex::Dictionary<std::string, GrowthGuideDaySave> GrowthGuideDaySaves;
};

}  // namespace Zal
