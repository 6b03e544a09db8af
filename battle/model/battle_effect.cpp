/*
 * Makes effects out of what the server sends, and ties each field to the key that it travels
 * under. FromMap looks up the kind by its code, has Create make the class that belongs to that
 * kind, and then fills the new object from the same map. Each Describe names the fields of its own
 * class and ends with its base's, so an effect carries the keys of its whole line of classes.
 */
#include "battle/model/battle_effect.h"

#include "core/logging/log_wrapper.h"
#include "data/records/abilities/behavior_duration_data.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

Ptr<BattleEffect> BattleEffect::FromMap(const GameServerMap& map) {
  // The entry can be missing, be something other than text, or hold an unknown code. All three end
  // in a log entry and a null result, so callers must check for null.
  const auto* code = map.Find("effect_type");
  const std::string* text = code ? code->If<std::string>() : nullptr;
  const EffectTraits* traits = text ? FindTraits(*text) : nullptr;
  if (!traits) {
    LogWrapper::LogAssertion(code ? "undefined effect type: " + (text ? *text : "")
                                  : "The key is not present in the dictionary effect type");
    return nullptr;
  }
  // The kind must be known before anything is read, since it decides the class and with it which
  // keys are looked for.
  Ptr<BattleEffect> effect = Create(traits->Kind);
  OrvexNet::SfcSerializer::InitializeObject(*effect, map);
  return effect;
}

void BattleEffect::Describe(Fields& fields) {
  fields("target", TargetId);
  fields("effect_type", EffectType);
  fields("efid", EffectId);
  fields("isres", IsResisted);
}

void BattleEffectInstant::Describe(Fields& fields) {
  fields("second_effect_type", SecondEffectType, Optional{});
  fields("ne", NullifyingEffectType, Optional{});
  fields("se", RemovedEffects, Optional{});
  BattleEffect::Describe(fields);
}

void BattleEffectDuration::Describe(Fields& fields) {
  fields("duration", Duration);
  fields("passiv", IsPassive);
  fields("dheont", DurationHandlingIsEndOfNextTurn);
  fields("ibp", IsBrawlPerk);
  BattleEffect::Describe(fields);
}

void BattleEffectDamageOverTime::Describe(Fields& fields) {
  fields("dot", DamagePerTick);
  fields("pot", PercentagePerTick);
  BattleEffectDuration::Describe(fields);
}

void BattleEffectHealingOverTime::Describe(Fields& fields) {
  fields("hot", HealingPerTick);
  BattleEffectDuration::Describe(fields);
}

void BattleEffectHealOnAttack::Describe(Fields& fields) {
  fields("vhoatt", HealOnAttack);
  BattleEffectDuration::Describe(fields);
}

void BattleEffectLifeLeech::Describe(Fields& fields) {
  // A whole number here, 25 for a quarter. The buffs use the same key for a FixedPoint, where a
  // quarter travels as 2500000.
  fields("p", Percentage);
  BattleEffectDuration::Describe(fields);
}

void BattleEffectActivationCount::Describe(Fields& fields) {
  fields("eavc", ActivationCount);
  fields("eiavc", IgnoreActivationCount);
  fields("eigd", IgnoreDuration);
  BattleEffectDuration::Describe(fields);
}

void BattleEffectAttackCount::Describe(Fields& fields) {
  fields("eac", AttackCount);
  fields("eiac", IgnoreAttackCount);
  BattleEffectDuration::Describe(fields);
}

void BattleEffectBuffDebuff::Describe(Fields& fields) {
  fields("p", Percentage);
  fields("c", IsCumulative);
  BattleEffectAttackCount::Describe(fields);
}

void BattleEffectResistanceBuffDebuff::Describe(Fields& fields) {
  fields("p", Percentage);
  // Texts show this share to players; they make no use of the one under "p".
  fields("up", UnitPercentage);
  fields("ic", IsConstant);
  fields("ar", AffectedResistance);
  BattleEffectAttackCount::Describe(fields);
}

void BattleEffectShield::Describe(Fields& fields) {
  // 10000000 stands for 1, the level from which a shield is shown as invincibility.
  fields("shlvl", ShieldLevel);
  BattleEffectAttackCount::Describe(fields);
}

void BattleEffectDodge::Describe(Fields& fields) {
  fields("p", PercentageChanceToDodge);
  fields("pdr", PercentageDamageReduction);
  BattleEffectAttackCount::Describe(fields);
}

void BattleEffectInvisible::Describe(Fields& fields) {
  fields("mn", DamageMultiplier);
  BattleEffectDodge::Describe(fields);
}

void BattleEffectVulnerable::Describe(Fields& fields) {
  fields("vuln", DamageVulnerability);
  BattleEffectAttackCount::Describe(fields);
}

}  // namespace Zal
