#include "data/records/creatures/creature_max_level_config.h"

#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Zal {

void CreatureMaxLevelConfig::Describe(Fields& fields) {
  fields("cml", CreatureMaxLevel);
  fields("hp", MaxHealth);
  fields("ap", MaxAttack);
  fields("sp", MaxSpeed);
  fields("def", MaxDefense);
  fields("chc", MaxCriticalHitChance);
  fields("chm", MaxCriticalHitMultiplier);
}

int32_t CreatureMaxLevelConfig::GetMaxLevel(const Ptr<CreatureStaticData>& creature) {
  const auto config = GetConfiguration<CreatureMaxLevelConfig>();
  const int32_t limit = config ? config->CreatureMaxLevel : OriginalMaxCharacterLevel;
  const Ptr<RarityStaticData> rarity = creature ? creature->RarityData.GetNoWarning() : nullptr;
  if (!rarity || rarity->LabEvolutionTable.empty()) return limit;
  return std::min(static_cast<int32_t>(rarity->LabEvolutionTable.size()), limit);
}

}  // namespace Zal
