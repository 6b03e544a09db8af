#include "data/records/events/expedition_drone_event.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/record_check.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/store/cost_object.h"

namespace Zal {

void ExpeditionDroneCostObject::Describe(Fields& fields) {
  fields("rd", ResourceTypeData);
  fields("ra", Rarity);
  fields("cost", CostPerDart);
}

void ExpeditionDroneEvent::Describe(Fields& fields) {
  fields("br", BonusReward);
  fields("brp", BonusRewardWinningRate);
  fields("mrtmin", MercyRewardThresholdMin);
  fields("mrtmax", MercyRewardThresholdMax);
  fields("drpd", DroneReturnTimePerDart);
  fields("cost", CostPerDart);
}

namespace {

bool IsFor(const DataLink<RarityStaticData>& link, int32_t orderingPriority) {
  const auto rarity = link.GetNoWarning();
  return rarity && rarity->OrderingPriority == orderingPriority;
}

template <class Entry>
auto FindFor(const std::vector<Ptr<Entry>>& entries, const RarityStaticData& rarity) -> Ptr<Entry> {
  const auto entry = std::ranges::find_if(entries, [&rarity](const Ptr<Entry>& each) {
    return each && IsFor(each->Rarity, rarity.OrderingPriority);
  });
  return entry == entries.end() ? nullptr : *entry;
}

}  // namespace

bool ExpeditionDroneCostObject::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix);
  checker.Check(bool(GetResourceTypeData()),
                " has an invalid ResourceTypeData inside the ExpeditionDroneCostObject.");
  checker.Check(bool(Rarity.GetNoWarning()), " has an invalid Rarity inside the ExpeditionDroneCostObject.");
  return checker.IsValid();
}

int32_t ExpeditionDroneCostObject::GetValue(int32_t rarityOrderingPriority) const {
  return IsFor(Rarity, rarityOrderingPriority) ? CostPerDart : 0;
}

bool ExpeditionDroneEvent::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " ExpeditionDroneEvent: ");
  checker.Check(bool(BonusReward.GetNoWarning()), "reward is null or not an incubator.");
  checker.Check(MercyRewardThresholdMin > 0 && MercyRewardThresholdMax >= MercyRewardThresholdMin,
                "Invalid mercy threshold values.");
  return checker.IsValid();
}

int64_t ExpeditionDroneEvent::GetReturnTimePerDartByRarityInSec(const RarityStaticData& rarity) const {
  const auto time = FindFor(DroneReturnTimePerDart, rarity);
  return time ? time->Value : 0;
}

bool ExpeditionDroneEvent::HasExpeditionDroneCostDiscountForRarity(const RarityStaticData& rarity) const {
  return bool(FindFor(CostPerDart, rarity));
}

bool ExpeditionDroneEvent::HasExpeditionDroneDurationDiscountForRarity(const RarityStaticData& rarity) const {
  return bool(FindFor(DroneReturnTimePerDart, rarity));
}

std::vector<Ptr<ResourceCostObject>> ExpeditionDroneEvent::GetTotalExpeditionDroneCostWithDartSpent(
    int64_t dartSpent, const RarityStaticData& rarity) const {
  std::vector<Ptr<ResourceCostObject>> costs;
  for (const Ptr<ExpeditionDroneCostObject>& perDart : CostPerDart) {
    if (!perDart || !IsFor(perDart->Rarity, rarity.OrderingPriority)) continue;
    const auto cost = New<ResourceCostObject>();
    cost->FixedQuantityValue = Orvex::MultiplyWrapping(static_cast<int32_t>(dartSpent), perDart->CostPerDart);
    cost->ResourceTypeData = perDart->ResourceTypeData;
    costs.push_back(cost);
  }
  return costs;
}

}  // namespace Zal
