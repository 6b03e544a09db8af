// Expedition drones fly to a creature with some darts, and come back after a while with its DNA.
#pragma once
#include "data/records/map/rarity_costs.h"

namespace Zal {

struct ExpeditionDroneSlotData : Record {
  Ptr<ResourceCost> UnlockCost;   // to buy the slot; none when everybody has it
  bool IsBattlePassSlot = false;  // given by the battle pass; these have no price and come last

  void Describe(Fields& fields) override;
};

struct ExpeditionDroneConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "EXPEDITION_DRONE_CFG";

  std::vector<Ptr<ExpeditionDroneSlotData>> ExpeditionDroneSlots;
  Ptr<FixedByRarity> MinDartQuantity;
  Ptr<FixedByRarity> MaxDartQuantity;
  std::vector<DataLink<RadarBucket>> EligibleExpeditionBuckets;  // drones fly to their creatures only
  std::vector<Ptr<ExpeditionDroneCost>> CostPerDart;
  Ptr<FixedByRarity> ReturnTimePerDartInSec;
  Ptr<RangeByRarity> DnaPerDart;
  int32_t VipDnaBonus = 20;  // in percent
  int32_t SpeedUpMultiplier = 1;
  int64_t LocalNotificationInMin = 1;  // before the drone is back
  std::vector<Ptr<TrackingStep>> EdTrainingSteps;
  DataLink<CreatureStaticData> TrainingCreature;
  int32_t TrainingDartShown = 5;
  int32_t TrainingDroneReturnTimeInSec = 5;
  int32_t TrainingDroneDNAReward = 5;

  int32_t GetBattlePassSlotCount() const;
  // These answer 0 without a rarity.
  int32_t GetMinDartByRarity(const Ptr<RarityStaticData>& rarity) const;
  int32_t GetMaxDartByRarity(const Ptr<RarityStaticData>& rarity) const;
  int32_t GetReturnTimePerDartByRarity(const Ptr<RarityStaticData>& rarity) const;
  int32_t GetDnaRewardMinAmountByRarity(const Ptr<RarityStaticData>& rarity) const;
  int32_t GetDnaRewardMaxAmountByRarity(const Ptr<RarityStaticData>& rarity) const;
  // What a drone with so many darts costs, without resources of which it needs nothing.
  std::vector<Ptr<ResourceCost>> GetTotalExpeditionDroneCostWithDartSpent(
      int64_t dartSpent, const Ptr<RarityStaticData>& rarity) const;

  void Describe(Fields& fields) override;
};
using ExpeditionDroneConfigWrapper = AuthoredObjectWrapper<ExpeditionDroneConfig>;

}  // namespace Zal
