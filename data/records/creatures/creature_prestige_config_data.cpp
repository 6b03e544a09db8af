#include "data/records/creatures/creature_prestige_config_data.h"

#include "data/records/creatures/creature_static_data.h"

namespace Zal {

void CreaturePrestigeLevelData::Describe(Fields& fields) {
  fields("ull", UnlockLevel);
  fields("ulc", UnlockCost);
  fields("dca", DnaCostAmount);
  fields("pb", PrestigeBenefitData);
}

void CreaturePrestigeConfigData::Describe(Fields& fields) {
  fields("pul", PrestigeUnlockLevel);
  fields("pll", PrestigeLevelList);
}

std::pair<Ptr<CreatureDNAResource>, int32_t> CreaturePrestigeLevelData::GetDnaResourceCost(
    const CreatureStaticData& creature) const {
  if (DnaCostAmount < 1) return {};
  const Ptr<CreatureDNAResource> dna = creature.DnaResourceData.GetNoWarning();
  return {dna, dna ? DnaCostAmount : 0};
}

std::vector<Ptr<CreaturePrestigeLevelData>> CreaturePrestigeConfigData::GetCreaturePrestigeLevelDatas()
    const {
  std::vector<Ptr<CreaturePrestigeLevelData>> levels;
  for (const auto& link : PrestigeLevelList) {
    if (Ptr<CreaturePrestigeLevelData> level = link.Get()) levels.push_back(std::move(level));
  }
  return levels;
}

}  // namespace Zal
