#include "data/records/resources/recycling_data.h"

#include "data/records/resources/resource_cost.h"
#include "data/records/resources/reward_data.h"

namespace Zal {

void RecyclingRewardData::Describe(Fields& fields) {
  fields("rar", Rarity);
  fields("lvln", LevelNeeded);
  fields("mjrwd", MajorityReward);
  fields("coef", Coef);
  fields("bchc", BonusChance);
  fields("brwd", BonusReward);
  fields("wei", Weight);
  fields("nbre", NbRecycle);
}

void RecyclingData::Describe(Fields& fields) {
  fields("nbr", NbDifferentRarity);
  fields("recco", RecycleCost);
  fields("tcap", TankCapacity);
  fields("rewl", RewardsList);
  fields("nbrecy", NbDifferentRecycle);
  fields("nberecy", NbExtraDifferentRecycle);
  fields("erecyco", ExtraRecycleCost);
  fields("exval", ExtractValues);
}

}  // namespace Zal
