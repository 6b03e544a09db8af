// The tank in which players recycle DNA into rewards.
#pragma once
#include "data/records/record.h"

namespace Zal {

// What recycling DNA of one rarity takes and brings.
struct RecyclingRewardData : Record {
  DataLink<RarityStaticData> Rarity;
  int32_t LevelNeeded = 15;        // of a creature, before its DNA can be recycled
  Ptr<RewardData> MajorityReward;  // when this rarity fills more of the tank than any other
  float Coef = 1;
  float BonusChance = 20;  // in percent
  Ptr<RewardData> BonusReward;
  int32_t Weight = 1;
  int32_t NbRecycle = 1;  // how often one creature's DNA can be recycled in a day

  void Describe(Fields& fields) override;
};

struct RecyclingData : Record {
  static constexpr std::string_view CONFIG_KEY = "DB_RECYCLING";

  int32_t NbDifferentRarity = 3;  // in the tank at once
  Ptr<ResourceCost> RecycleCost;
  int32_t TankCapacity = 5000;  // in DNA, each times its rarity's weight
  std::vector<RecyclingRewardData> RewardsList;
  int32_t NbDifferentRecycle = 3;
  int32_t NbExtraDifferentRecycle = 3;  // more of them, at the extra cost
  Ptr<ResourceCost> ExtraRecycleCost;
  std::vector<int32_t> ExtractValues;  // amounts of DNA that are offered

  void Describe(Fields& fields) override;
};

}  // namespace Zal
