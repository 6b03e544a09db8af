#include "data/records/creatures/creature_attributes_distribution_data.h"

#include <algorithm>

namespace Zal {

void AttributesPerStatLevelData::Describe(Fields& fields) {
  fields("hp", Health);
  fields("ap", Attack);
  fields("sp", Speed);
  fields("def", Defense);
  fields("chc", CriticalHitChance);
  fields("chm", CriticalHitMultiplier);
  fields("res", Resistance);
}

void StatTokensPerCreatureLevelData::Describe(Fields& fields) { fields("psi", StatTokensStepInfo); }

void CostStepInfo::Describe(Fields& fields) {
  fields("csl", CurrentStatLevel);
  fields("oppl", OverrideTokensRequired);
  fields("luc", OverrideLevelUpCost);
  fields("ldc", OverrideLevelDownCost);
}

void StatTokensCostData::Describe(Fields& fields) {
  fields("gppl", GenericTokensRequired);
  fields("guc", GenericLevelUpCost);
  fields("gdc", GenericLevelDownCost);
  fields("rac", ResetAllCost);
  fields("psi", Level);
}

void CreatureAttributesDistributionData::Describe(Fields& fields) {
  fields("cap", Cap);
  fields("app", AttributesPerStatLevel);
  fields("psd", PointsPerLevel);
  fields("pcp", TokenCostPerPointSpent);
}

void CreatureStatsResetEntry::Describe(Fields& fields) {
  fields("rcl", CreatureListToReset);
  fields("rsabc", ResetStatsForAllBrandCreatures);
  fields("br", BrandRarity);
  fields("name", ResetEntryName);
}

void ResetCreatureStatsConfig::Describe(Fields& fields) { fields("csrl", CreatureStatsResetEntries); }

int32_t StatTokensPerCreatureLevelData::GetStatTokenOnCreatureLevel(int32_t creatureLevel) const {
  const bool isListed = creatureLevel >= 1 && static_cast<size_t>(creatureLevel) <= StatTokensStepInfo.size();
  return isListed ? StatTokensStepInfo[static_cast<size_t>(creatureLevel) - 1] : 0;
}

const CostStepInfo* StatTokensCostData::GetCostStepInfoForStatLevel(int32_t currentStatLevel) const {
  const auto step = std::ranges::find(Level, currentStatLevel, &CostStepInfo::CurrentStatLevel);
  return step == Level.end() ? nullptr : &*step;
}

int32_t StatTokensCostData::GetTokensRequiredForStatLevel(int32_t currentStatLevel) const {
  const auto* const step = GetCostStepInfoForStatLevel(currentStatLevel);
  return step && step->OverrideTokensRequired != 0 ? step->OverrideTokensRequired : GenericTokensRequired;
}

const std::vector<Ptr<ResourceCost>>& StatTokensCostData::GetLevelUpCostForStatLevel(
    int32_t currentStatLevel) const {
  const auto* const step = GetCostStepInfoForStatLevel(currentStatLevel);
  return step && !step->OverrideLevelUpCost.empty() ? step->OverrideLevelUpCost : GenericLevelUpCost;
}

const std::vector<Ptr<ResourceCost>>& StatTokensCostData::GetLevelDownCostForStatLevel(
    int32_t currentStatLevel) const {
  const auto* const step = GetCostStepInfoForStatLevel(currentStatLevel);
  return step && !step->OverrideLevelDownCost.empty() ? step->OverrideLevelDownCost : GenericLevelDownCost;
}

}  // namespace Zal
