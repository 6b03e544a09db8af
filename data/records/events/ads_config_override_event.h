// A live event that changes how many rewarded videos a player may watch in a day.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/record.h"

namespace Zal {

struct DailyAdsLimitObject : Orvex::GlimraObject {
  std::string AdPlacementId;
  int32_t AdDailyLimit = 0;

  void Describe(Fields& fields) override;
};

struct AdsConfigOverrideEvent : Orvex::GlimraEvent {
  std::vector<Ptr<DailyAdsLimitObject>> DailyAdsLimits;

  // None for a placement that keeps its limit.
  std::optional<int32_t> GetLimitOverridedValue(std::string_view adPlacementId) const;
  std::string GetDescription() const override { return "Override AdsConfig"; }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
