// What all tours share: their prices, their map and the look of their battles.
#pragma once
#include "data/records/resources/resource_cost.h"

namespace Zal {

struct TourConfig : Record {
  Ptr<ResourceCost> ReplayCost;                  // of a tour without one of its own
  std::vector<Ptr<TteRestoreCost>> RestoreCost;  // to revive a creature
  std::string NodeMapSceneName;
  int32_t ArenaTypeId = 0;         // the arena of the battles, but for those with bosses
  int32_t MinTimeRemaining = 300;  // seconds of the tour that must remain for some actions
  ImageLink IntroIcon;             // shown before a match in place of the arena's icon

  void Describe(Fields& fields) override;
};
using TourConfigWrapper = AuthoredObjectWrapper<TourConfig>;

}  // namespace Zal
