/*
 * Describes damage and healing and decides which damage may share a line of text. The fields come
 * from the most derived kind first and end with the aim in BehaviorData. To be grouped, two hits
 * need equal flags and an equal amount, and each override picks the number that counts as the
 * amount.
 */
#include "data/records/abilities/behavior_hp_data.h"

namespace Zal {

EnumerationNames NamesOf(BehaviorDamageBasicData::Damage) {
  static constexpr auto NAMES = NumberedNames("Minimal", "Normal", "Maximal");
  return NAMES;
}

EnumerationNames NamesOf(HealPercentageBase) {
  static constexpr auto NAMES = NumberedNames("TargetMaxHp", "HealerBuffedAttack");
  return NAMES;
}

void BehaviorHpBasedData::Describe(Fields& fields) {
  fields("ttb", IsTinyTresholdBypass);
  BehaviorData::Describe(fields);
}

void BehaviorDamageBasicData::Describe(Fields& fields) {
  fields("dt", DamageType);
  fields("dm", DamageMultiplier);
  fields("ach", AutomaticCriticalHit);
  fields("sb", DefenceBypass);
  fields("db", DodgeBypass);
  // BehaviorDamageData has no Describe of its own, so this reaches the one of BehaviorHpBasedData,
  // which adds the tiny bypass.
  BehaviorDamageData::Describe(fields);
}

void BehaviorDamageHpBasedData::Describe(Fields& fields) {
  fields("dp", DamagePercentage);
  BehaviorDamageBasicData::Describe(fields);
}

void BehaviorDamageMetabolizeData::Describe(Fields& fields) {
  fields("mp", MetabolizePercentage);
  fields("md", MetabolizeDuration);
  BehaviorDamageBasicData::Describe(fields);
}

void BehaviorHealPercentageData::Describe(Fields& fields) {
  fields("p", Percentage);
  fields("pb", PercentageBase);
  fields("dac", DecreaseAttackCount);
  BehaviorHealData::Describe(fields);
}

// DamageType isn't among the flags, so a Minimal and a Maximal hit can still be equal here.
bool BehaviorDamageBasicData::HasFlagsOf(const BehaviorDamageBasicData& other) const {
  return AutomaticCriticalHit == other.AutomaticCriticalHit && DefenceBypass == other.DefenceBypass &&
         DodgeBypass == other.DodgeBypass && IsTinyTresholdBypass == other.IsTinyTresholdBypass;
}

bool BehaviorDamageBasicData::CanGroupDescriptionWith(const BehaviorData& other) const {
  const auto* const damage = dynamic_cast<const BehaviorDamageBasicData*>(&other);
  return damage && HasFlagsOf(*damage) && DamageMultiplier == damage->DamageMultiplier;
}

// The amount is the share of health, and DamageMultiplier isn't compared: 0.25 goes with 0.25 but
// not with 0.3. Damage that isn't based on health fails the cast and is refused.
bool BehaviorDamageHpBasedData::CanGroupDescriptionWith(const BehaviorData& other) const {
  const auto* const damage = dynamic_cast<const BehaviorDamageHpBasedData*>(&other);
  return damage && HasFlagsOf(*damage) && DamagePercentage == damage->DamagePercentage;
}

}  // namespace Zal
