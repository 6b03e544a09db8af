#include "battle/model/unit_descriptor.h"

#include <algorithm>
#include <cmath>

#include "data/framework/data_constants.h"

namespace Zal {

void AbilityCooldownKeyValue::Describe(Fields& fields) {
  fields("k", AbilityId);
  fields("v", Cooldown);
}

void UnitResistance::Describe(Fields& fields) {
  fields("t", Type);
  fields("iv", InitialValue);
  fields("bv", BuffedValue);
}

float UnitResistance::GetInitialValue() const { return UnitDescriptor::ConvertLongToFloat(InitialValue); }
float UnitResistance::GetBuffedValue() const { return UnitDescriptor::ConvertLongToFloat(BuffedValue); }

void UnitDescriptor::Describe(Fields& fields) {
  fields("us", State);
  fields("uid", UnitId);
  fields("oai", OwnerId);
  fields("owid", OwnerSeatId);
  fields("level", Level);
  fields("milvl", MilestoneLevel);
  fields("hp", Hp);
  fields("mxhp", MaxHp, Optional{});
  fields("hprl", HpRoundLowerLimit);
  fields("crmhp", CurrentRoundMaxHp);
  fields("rindex", RoundIndex);
  fields("cid", CreatureId);
  fields("cuid", CreatureUniqueId);
  fields("pts", Points);
  fields("se", StatusEffects);
  fields("attmn", AttackMin);
  fields("attmx", AttackMax);
  fields("ab", AttackBuffed);
  fields("def", Defence);
  fields("armb", ArmorBuffed);
  fields("spd", Speed);
  fields("spdb", SpeedBuffed);
  fields("cri", CriticalHit);
  fields("cmul", CriticalMultiplier);
  fields("cb", CriticalHitBuffed);
  fields("aepa", AttackAepLvl, Optional{});
  fields("aeph", HealthAepLvl, Optional{});
  fields("aeps", SpeedAepLvl, Optional{});
  fields("abcds", AbilityCooldowns);
  fields("skn", SkinId);
  fields("rlist", Resistances);
  fields("asi", PrestigeAbilitySwapIndex, Optional{});
  fields("cpl", CreaturePrestigeLevel, Optional{});
  fields("utis", UnitTeamIndexBattleStart, Optional{});
  fields("utie", UnitTeamIndexBattleEnd, Optional{});
}

float UnitDescriptor::ConvertLongToFloat(int64_t value) {
  constexpr float NEARLY_WHOLE = 0.99F;
  const float number = DataConstants::FromLong(value);
  return number - std::floor(number) >= NEARLY_WHOLE ? std::ceil(number) : number;
}

float UnitDescriptor::GetHealReceivedBuff() const {
  float sum = 0;
  for (const Ptr<BattleEffect>& effect : StatusEffects) {
    if (!effect->Is(EffectKind::BuffHeal) && !effect->Is(EffectKind::DebuffHeal)) continue;
    sum += effect.As<BattleEffectBuffDebuff>()->Percentage;
  }
  return std::max(sum, BUFF_SUM_LOWER_VALUE);
}

}  // namespace Zal
