#include "data/records/events/creature_events.h"

#include <algorithm>

#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/store/store_item_object.h"

namespace Zal {

void CreatureListObject::Describe(Fields& fields) { fields("crl", CreatureList); }
void CreatureNewlyAddedToTrackerEvent::Describe(Fields& fields) { fields("ncl", NewCreaturesList); }
void FreeIncubatorEvent::Describe(Fields& fields) { fields("fi", FreeIncubator); }

void FreeIncubatorEvent::ChangeItem(StoreItemObject& item) const {
  if (item.ItemId != "TimedFreeIncubator") return;
  const auto product = New<ProductObject>();
  product->ProductType = ProductType::Reward;
  product->RewardProduct = New<RewardProductObject>();
  product->RewardProduct->RewardData = DataLink<RewardData>(FreeIncubator.Guid);
  item.ItemProduct = product;
  if (item.AdStoreObject) item.AdStoreObject->AdPlacementBonusReward = product;
}

void PostFTUERequiredDinosEvent::Describe(Fields& fields) {
  fields("rdone", RequiredDinoLinks[0]);
  fields("rdtwo", RequiredDinoLinks[1]);
  fields("rdthree", RequiredDinoLinks[2]);
  fields("rdfour", RequiredDinoLinks[3]);
}

void CreatureCostReductionObject::Describe(Fields& fields) {
  fields("rafi", RarityFilter);
  fields("fccrp", FusionCoinCostReductionPercentage);
  fields("edcrp", EvolutionDnaCostReductionPercentage);
  fields("eccrp", EvolutionCoinCostReductionPercentage);
}

void CreatureCostReductionEvent::Describe(Fields& fields) {
  fields("crbr", CostReductionByRarity);
  fields("cfl", CreatureFilterList);
  fields("iwl", IsCreatureFilterWhitelist);
}

void PvPIncubatorCostReductionObject::Describe(Fields& fields) {
  fields("ccr", CurrencyCostReductionPercent);
  fields("tl", TitleLoc);
  fields("dl", DescriptionLoc);
}

void PvPIncubatorCostReductionEvent::Describe(Fields& fields) { fields("picr", PvPIncubatorCostReduction); }

std::vector<std::string> CreatureListObject::GetGuidList() const {
  std::vector<std::string> guids;
  for (const auto& species : CreatureStaticDataList()) guids.push_back(species.Guid);
  return guids;
}

std::vector<Ptr<CreatureStaticData>> PostFTUERequiredDinosEvent::RequiredDinos() const {
  std::vector<Ptr<CreatureStaticData>> species;
  for (const auto& link : RequiredDinoLinks) species.push_back(link.GetNoWarning());
  return species;
}

bool PostFTUERequiredDinosEvent::IsDinoEventValid() const {
  return std::ranges::all_of(RequiredDinos(), [](const auto& species) { return bool(species); });
}

// Cheaper evolution and fusion

int32_t CreatureCostReductionObject::GetHighestReductionPercentage() const {
  return std::max({FusionCoinCostReductionPercentage, EvolutionDnaCostReductionPercentage,
                   EvolutionCoinCostReductionPercentage});
}

bool CreatureCostReductionEvent::IsCreatureCostReductionEventValid() const {
  const auto isReduced = [this](const DataLink<CreatureStaticData>& link) {
    const auto species = link.GetNoWarning();
    return species && GetCostReductionByRarity(species->RarityData.Guid);
  };
  if (std::ranges::any_of(CreatureFilterList, &Link::IsEmpty)) return false;
  if (!CreatureFilterList.empty() && IsCreatureFilterWhitelist &&
      std::ranges::none_of(CreatureFilterList, isReduced))
    return false;
  return std::ranges::all_of(CostReductionByRarity, [](const Ptr<CreatureCostReductionObject>& entry) {
    return entry && CheckPercentageValidity(entry->FusionCoinCostReductionPercentage) &&
           CheckPercentageValidity(entry->EvolutionDnaCostReductionPercentage) &&
           CheckPercentageValidity(entry->EvolutionCoinCostReductionPercentage);
  });
}

Ptr<CreatureCostReductionObject> CreatureCostReductionEvent::GetCostReductionByRarity(
    const std::string& rarityGuid) const {
  const auto entry = std::ranges::find_if(CostReductionByRarity, [&rarityGuid](const auto& each) {
    return each && each->RarityFilter.Guid == rarityGuid;
  });
  return entry == CostReductionByRarity.end() ? nullptr : *entry;
}

Ptr<CreatureCostReductionObject> CreatureCostReductionEvent::GetCostReductionByCreature(
    const std::string& creatureGuid) const {
  const auto species = DataLink<CreatureStaticData>(creatureGuid).GetNoWarning();
  return species ? GetCostReductionByCreature(*species) : nullptr;
}

Ptr<CreatureCostReductionObject> CreatureCostReductionEvent::GetCostReductionByCreature(
    const CreatureStaticData& species) const {
  const bool isListed = std::ranges::any_of(CreatureFilterList, [&species](const auto& link) {
    const Ptr<CreatureStaticData> listed = link.GetNoWarning();
    return listed && &*listed == &species;
  });
  return isListed == IsCreatureFilterWhitelist ? GetCostReductionByRarity(species.RarityData.Guid) : nullptr;
}

Ptr<CreatureCostReductionEvent> CreatureCostReductionEvent::Choose(
    const std::vector<Ptr<CreatureCostReductionEvent>>& running) {
  Ptr<CreatureCostReductionEvent> last;
  for (const Ptr<CreatureCostReductionEvent>& event : running) {
    if (!event->IsCreatureCostReductionEventValid()) continue;
    if (!last || event->Global.UtcEndAt > last->Global.UtcEndAt) last = event;
  }
  return last;
}

int64_t CreatureCostReductionEvent::ApplyDiscount(int64_t cost, int32_t percentage) {
  return std::max<int64_t>(1, (100 - percentage) * cost / 100);
}

// Cheaper incubators

int32_t PvPIncubatorCostReductionEvent::GetEventPercent() const {
  return PvPIncubatorCostReduction ? PvPIncubatorCostReduction->CurrencyCostReductionPercent : 0;
}

int32_t PvPIncubatorCostReductionEvent::CompareTo(const PvPIncubatorCostReductionEvent& other) const {
  const auto compare = [](int64_t own, int64_t others) { return own > others ? -1 : own < others; };
  if (const int32_t order = compare(GetEventPercent(), other.GetEventPercent())) return order;
  const auto ownTime = Actual.EndIn(), othersTime = other.Actual.EndIn();
  return ownTime && othersTime ? compare(ownTime->Ticks, othersTime->Ticks) : 0;
}

}  // namespace Zal
