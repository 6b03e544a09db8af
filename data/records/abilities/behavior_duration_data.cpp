/*
 * Describes lasting effects and decides which of them may share a line of text. Each Describe
 * gives the fields of its own kind and then calls its base, so a shield gives its value, the
 * attack count, the duration and at last the aim from BehaviorData. Grouping compares the kinds at
 * run time and the numbers exactly.
 */
#include "data/records/abilities/behavior_duration_data.h"

namespace Zal {

// As in the other lists of names here, the order is that of the enumerators.
EnumerationNames NamesOf(DurationHandlingOverride) {
  static constexpr auto NAMES =
      NumberedNames("NONE", "END_OF_THIS_TURN", "END_OF_NEXT_TURN", "UNIT_ACTION_START", "UNIT_ACTION_END",
                    "UNIT_NEXT_ACTION_END", "OPPONENT_ACTION_END");
  return NAMES;
}

EnumerationNames NamesOf(BehaviorEffectDurationBuffDebuffData::Attribute) {
  static constexpr auto NAMES = NumberedNames("AttackPower", "Speed", "CriticalHitChance", "Armor", "Heal");
  return NAMES;
}

EnumerationNames NamesOf(AfflictionResistance) {
  static constexpr auto NAMES =
      NumberedNames("All", "Stun", "SwapPrevention", "Rend", "DoT", "Distraction", "SpeedDebuff",
                    "CriticalChanceDebuff", "Taunt", "Vulnerability", "ArmorDebuff", "HealDebuff", "Daze");
  return NAMES;
}

void BehaviorEffectDurationData::Describe(Fields& fields) {
  fields("d", Duration);
  fields("dho", DurationHandlingOverride);
  BehaviorData::Describe(fields);
}

// Kinds that count attacks must call this one; going straight to BehaviorEffectDurationData would
// leave out their count.
void BehaviorEffectAttackCountData::Describe(Fields& fields) {
  fields("eac", AttackCount);
  BehaviorEffectDurationData::Describe(fields);
}

void BehaviorEffectActivationCountData::Describe(Fields& fields) {
  fields("eavc", ActivationCount);
  BehaviorEffectDurationData::Describe(fields);
}

void BehaviorEffectDurationAccelerateDecelerateData::Describe(Fields& fields) {
  fields("a", IsAccelerate);
  BehaviorEffectDurationData::Describe(fields);
}

void BehaviorEffectDurationBuffDebuffData::Describe(Fields& fields) {
  fields("aa", AffectedAttribute);
  fields("p", Percentage);
  fields("c", IsCumulative);
  BehaviorEffectAttackCountData::Describe(fields);
}

void BehaviorEffectDurationResistanceBuffDebuffData::Describe(Fields& fields) {
  fields("ar", AffectedResistance);
  fields("p", Percentage);
  fields("ic", IsConstant);
  BehaviorEffectAttackCountData::Describe(fields);
}

void BehaviorEffectDurationCheatDeathData::Describe(Fields& fields) {
  fields("p", Percentage);
  BehaviorEffectAttackCountData::Describe(fields);
}

// Daze counts activations instead of attacks, hence the other base.
void BehaviorEffectDurationDazeData::Describe(Fields& fields) {
  fields("p", Percentage);
  fields("rocd", RemoveOnCasterDeparture);
  BehaviorEffectActivationCountData::Describe(fields);
}

void BehaviorEffectDurationDodgeData::Describe(Fields& fields) {
  fields("p", PercentageDodge);
  fields("pdr", PercentageDamageReduction);
  BehaviorEffectAttackCountData::Describe(fields);
}

// The two percentages have the same keys as in the dodge effect, but GetPercentage gives the
// damage reduction here and the dodge there. A threshold on the percentage therefore measures
// different things for the two.
void BehaviorEffectDurationInvisibleData::Describe(Fields& fields) {
  fields("p", PercentageDodge);
  fields("pdr", PercentageDamageReduction);
  fields("mn", MultiplierNextAttack);
  BehaviorEffectAttackCountData::Describe(fields);
}

void BehaviorEffectDurationDotData::Describe(Fields& fields) {
  fields("ppt", PercentagePerTick);
  fields("w", IsWounded);
  BehaviorEffectDurationData::Describe(fields);
}

void BehaviorEffectDurationHealOnAttackData::Describe(Fields& fields) {
  fields("p", Percentage);
  BehaviorEffectDurationData::Describe(fields);
}

void BehaviorEffectDurationLifeLeechData::Describe(Fields& fields) {
  fields("p", Percentage);
  BehaviorEffectDurationData::Describe(fields);
}

void BehaviorEffectDurationShieldData::Describe(Fields& fields) {
  fields("slvl", ShieldValue);
  BehaviorEffectAttackCountData::Describe(fields);
}

void BehaviorEffectDurationStunData::Describe(Fields& fields) {
  fields("ps", PercentageSuccess);
  BehaviorEffectDurationData::Describe(fields);
}

void BehaviorEffectDurationVulnerableData::Describe(Fields& fields) {
  fields("vuln", DamageVulnerability);
  BehaviorEffectAttackCountData::Describe(fields);
}

namespace {

// Two changes of the same size and length, whatever they change.
template <class Change>
bool IsSameChange(const Change& change, const BehaviorData& other) {
  // The cast keeps buffs and resistances apart. Two buffs of 0.25 for 2 turns with equal attack
  // counts match, even if one is for Speed and the other for Armor; 0.25 and -0.25 don't, so a
  // rise and a fall get separate lines. IsCumulative, IsConstant and DurationHandlingOverride
  // aren't compared.
  const auto* const otherChange = dynamic_cast<const Change*>(&other);
  return otherChange && change.Percentage == otherChange->Percentage &&
         change.AttackCount == otherChange->AttackCount && change.Duration == otherChange->Duration;
}

}  // namespace

bool BehaviorEffectDurationBuffDebuffData::CanGroupDescriptionWith(const BehaviorData& other) const {
  // The template takes its type from *this, so the other behaviour must be a buff or debuff of an
  // attribute as well.
  return IsSameChange(*this, other);
}

bool BehaviorEffectDurationResistanceBuffDebuffData::CanGroupDescriptionWith(
    const BehaviorData& other) const {
  return IsSameChange(*this, other);
}

// Only the other immunity is asked whether it may be grouped, so the order matters. With equal
// durations, a heal debuff immunity accepts a stun immunity, but the stun immunity refuses it.
bool BehaviorEffectImmunityData::CanGroupDescriptionWith(const BehaviorData& other) const {
  // The cast goes to the common base, so immunities of different kinds can meet on one line.
  const auto* const immunity = dynamic_cast<const BehaviorEffectImmunityData*>(&other);
  return immunity && immunity->IsGroupedByOthers() && Duration == immunity->Duration;
}

}  // namespace Zal
