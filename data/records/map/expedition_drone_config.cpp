/*
 * Answers what an expedition drone costs, brings back and how long it takes, by the rarity of the
 * creature. Most answers go through one helper that looks up a value by the rarity's ordering
 * priority. Missing tables give 0 instead of a failure.
 */
#include "data/records/map/expedition_drone_config.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/tutorials/tutorial_step.h"

namespace Zal {

void ExpeditionDroneSlotData::Describe(Fields& fields) {
  fields("uc", UnlockCost);
  fields("ibp", IsBattlePassSlot);
}

// The short keys don't follow the field names: "ecl" belongs to EligibleExpeditionBuckets and
// "tdc" to TrainingDartShown. Renaming a field therefore needs no new key.
void ExpeditionDroneConfig::Describe(Fields& fields) {
  fields("slots", ExpeditionDroneSlots);
  fields("minDart", MinDartQuantity);
  fields("maxDart", MaxDartQuantity);
  fields("ecl", EligibleExpeditionBuckets);
  fields("c", CostPerDart);
  fields("rt", ReturnTimePerDartInSec);
  fields("dnar", DnaPerDart);
  fields("vipBonus", VipDnaBonus);
  fields("sum", SpeedUpMultiplier);
  fields("pnt", LocalNotificationInMin);
  fields("ts", EdTrainingSteps);
  fields("tcr", TrainingCreature);
  fields("tdc", TrainingDartShown);
  fields("trt", TrainingDroneReturnTimeInSec);
  fields("tdrc", TrainingDroneDNAReward);
}

// Empty slot pointers are passed over and not counted.
int32_t ExpeditionDroneConfig::GetBattlePassSlotCount() const {
  return static_cast<int32_t>(std::ranges::count_if(
      ExpeditionDroneSlots, [](const auto& slot) { return slot && slot->IsBattlePassSlot; }));
}

namespace {

// Both the table and the rarity may be missing, which gives 0, so a caller can't tell that from an
// authored 0.
int32_t ValueFor(const Ptr<FixedByRarity>& amounts, const Ptr<RarityStaticData>& rarity) {
  return amounts && rarity ? amounts->GetValue(rarity->OrderingPriority) : 0;
}

}  // namespace

int32_t ExpeditionDroneConfig::GetMinDartByRarity(const Ptr<RarityStaticData>& rarity) const {
  return ValueFor(MinDartQuantity, rarity);
}

int32_t ExpeditionDroneConfig::GetMaxDartByRarity(const Ptr<RarityStaticData>& rarity) const {
  return ValueFor(MaxDartQuantity, rarity);
}

int32_t ExpeditionDroneConfig::GetReturnTimePerDartByRarity(const Ptr<RarityStaticData>& rarity) const {
  return ValueFor(ReturnTimePerDartInSec, rarity);
}

// Unlike the dart lookups, this hands over the rarity itself and leaves the choice of the range to
// DnaPerDart.
int32_t ExpeditionDroneConfig::GetDnaRewardMinAmountByRarity(const Ptr<RarityStaticData>& rarity) const {
  return DnaPerDart ? DnaPerDart->GetRangeMin(rarity) : 0;
}

int32_t ExpeditionDroneConfig::GetDnaRewardMaxAmountByRarity(const Ptr<RarityStaticData>& rarity) const {
  return DnaPerDart ? DnaPerDart->GetRangeMax(rarity) : 0;
}

// Gives one cost for each entry of CostPerDart that has a value for the rarity. At 5 coins per
// dart, 10 darts cost 50 coins. Entries for the same resource are not added together.
std::vector<Ptr<ResourceCost>> ExpeditionDroneConfig::GetTotalExpeditionDroneCostWithDartSpent(
    int64_t dartSpent, const Ptr<RarityStaticData>& rarity) const {
  std::vector<Ptr<ResourceCost>> costs;
  for (const Ptr<ExpeditionDroneCost>& perDart : CostPerDart) {
    const int32_t value = perDart && rarity ? perDart->GetValue(rarity->OrderingPriority) : 0;
    // Without a rarity each value is 0, so the list stays empty. Only the price per dart is
    // tested: 0 darts still give entries, with an amount of 0.
    if (value == 0) continue;
    Ptr<ResourceCost> cost = New<ResourceCost>();
    cost->ResourceData = perDart->ResourceData;
    cost->Amount = New<FixedQuantity>(Orvex::MultiplyWrapping(static_cast<int32_t>(dartSpent), value));
    costs.push_back(std::move(cost));
  }
  return costs;
}

}  // namespace Zal
