#include "data/records/creatures/creature_max_level_config.h"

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

}  // namespace Zal
