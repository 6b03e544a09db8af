// The live event that changes the rules of expedition drones: a bonus reward, faster flights, other prices.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/map/fixed_by_rarity_object.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

struct ResourceCostObject;

// Of one dart. What other prices call a level is the rarity's ordering priority here.
struct ExpeditionDroneCostObject : Orvex::GlimraObject, IResourceCost {
  DataLink<Zal::ResourceTypeData> ResourceTypeData;
  DataLink<RarityStaticData> Rarity;
  int32_t CostPerDart = 0;

  bool IsValid(const std::string& errorPrefix) const override;
  Ptr<Zal::ResourceTypeData> GetResourceTypeData() const override { return ResourceTypeData.GetNoWarning(); }
  int32_t GetValue(int32_t rarityOrderingPriority) const override;

  void Describe(Fields& fields) override;
};

struct ExpeditionDroneEvent : Orvex::GlimraEvent {
  DataLink<RewardIncubatorV2Data> BonusReward;
  int32_t BonusRewardWinningRate = 0;  // in percent
  // Of so many flights, one brings the bonus reward for certain: a number between these.
  int32_t MercyRewardThresholdMin = 18;
  int32_t MercyRewardThresholdMax = 25;
  std::vector<Ptr<FixedByRarityObject>> DroneReturnTimePerDart;  // in seconds
  std::vector<Ptr<ExpeditionDroneCostObject>> CostPerDart;

  bool IsValid(const std::string& errorPrefix) const;
  // 0 for a rarity that the event leaves alone.
  int64_t GetReturnTimePerDartByRarityInSec(const RarityStaticData& rarity) const;
  bool HasOverridenReturnTime() const { return !DroneReturnTimePerDart.empty(); }
  // A price for each resource.
  std::vector<Ptr<ResourceCostObject>> GetTotalExpeditionDroneCostWithDartSpent(
      int64_t dartSpent, const RarityStaticData& rarity) const;
  bool HasExpeditionDroneCostDiscountForRarity(const RarityStaticData& rarity) const;
  bool HasExpeditionDroneDurationDiscountForRarity(const RarityStaticData& rarity) const;

  std::string GetDescription() const override { return "This is a glimra ExpeditionDroneEvent"; }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
