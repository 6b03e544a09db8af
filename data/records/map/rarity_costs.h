// Prices that depend on the rarity of a creature. What other prices call a level is the rarity's ordering
// priority here.
#pragma once
#include "data/records/map/amounts_by_rarity.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

struct RarityCost : CostData, IResourceCost {
  DataLink<ResourceTypeData> ResourceData;
  Ptr<FixedByRarity> Amount;

  Ptr<ResourceTypeData> GetResourceTypeData() const override { return ResourceData.GetNoWarning(); }
  int32_t GetValue(int32_t rarityOrderingPriority) const override {
    return Amount ? Amount->GetValue(rarityOrderingPriority) : 0;
  }
  bool CanBuy() const override { return CanBuy(0); }
  bool CanBuy(int32_t rarityOrderingPriority) const { return IResourceCost::CanBuy(rarityOrderingPriority); }
  std::string GetCostString() const override { return GetCostString(0); }
  std::string GetCostString(int32_t rarityOrderingPriority) const {
    return IResourceCost::GetCostString(rarityOrderingPriority);
  }

  void Describe(Fields& fields) override;

 protected:
  RarityCost() = default;
  // A price needs its resource.
  bool HasResource(const std::string& errorMessage) const;
};

// Of each dart that an expedition drone takes along.
struct ExpeditionDroneCost : RarityCost {
  bool IsValid(const std::string& errorPrefix) const override {
    return HasResource(errorPrefix + " ResourceCost: ResourceData is null.");
  }
};

// Of reviving a creature on a tour or a trial isle.
struct TteRestoreCost : RarityCost {
  bool IsValid() const override { return IsValid("TteRestoreCost"); }
  bool IsValid(const std::string& errorPrefix) const override {
    return HasResource(errorPrefix + " TteRestoreCost.IsValid - ResourceData is null");
  }
};

}  // namespace Zal
