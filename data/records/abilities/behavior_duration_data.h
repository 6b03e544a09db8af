// Effects that stay on a creature for some turns. Percentages are fractions: 0.25 is 25 %.
#pragma once
#include "data/records/abilities/behavior_data.h"

namespace Zal {

// The moment at which an effect's turns are counted down, when it isn't the usual one.
enum class DurationHandlingOverride {
  NONE,
  END_OF_THIS_TURN,
  END_OF_NEXT_TURN,
  UNIT_ACTION_START,
  UNIT_ACTION_END,
  UNIT_NEXT_ACTION_END,
  OPPONENT_ACTION_END
};
EnumerationNames NamesOf(DurationHandlingOverride);

struct BehaviorEffectDurationData : BehaviorData {
  int32_t Duration = 0;  // in turns
  Zal::DurationHandlingOverride DurationHandlingOverride = Zal::DurationHandlingOverride::NONE;

  void Describe(Fields& fields) override;
};

// Ends earlier after some attacks; 0 doesn't count them.
struct BehaviorEffectAttackCountData : BehaviorEffectDurationData {
  int32_t AttackCount = 0;

  void Describe(Fields& fields) override;
};

// Ends earlier after it has acted some times; 0 doesn't count them.
struct BehaviorEffectActivationCountData : BehaviorEffectDurationData {
  int32_t ActivationCount = 0;

  void Describe(Fields& fields) override;
};

// Faster or slower.
struct BehaviorEffectDurationAccelerateDecelerateData : BehaviorEffectDurationData {
  bool IsAccelerate = false;

  void Describe(Fields& fields) override;
};

// Raises or lowers an attribute. Different ones on one creature add up.
struct BehaviorEffectDurationBuffDebuffData : BehaviorEffectAttackCountData {
  enum class Attribute { AttackPower, Speed, CriticalHitChance, Armor, Heal };

  Attribute AffectedAttribute = Attribute::AttackPower;
  float Percentage = 0;
  bool IsCumulative = false;  // adds up with itself, too, instead of beginning anew

  bool CanGroupDescriptionWith(const BehaviorData& other) const override;
  float GetPercentage() const override { return Percentage; }

  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(BehaviorEffectDurationBuffDebuffData::Attribute);

enum class AfflictionResistance {
  All,
  Stun,
  SwapPrevention,
  Rend,
  DoT,
  Distraction,
  SpeedDebuff,
  CriticalChanceDebuff,
  Taunt,
  Vulnerability,
  ArmorDebuff,
  HealDebuff,
  Daze
};
EnumerationNames NamesOf(AfflictionResistance);

// Raises or lowers a resistance: by the same each turn, or by more and more.
struct BehaviorEffectDurationResistanceBuffDebuffData : BehaviorEffectAttackCountData {
  AfflictionResistance AffectedResistance = AfflictionResistance::All;
  float Percentage = 0;
  bool IsConstant = false;

  bool CanGroupDescriptionWith(const BehaviorData& other) const override;
  float GetPercentage() const override { return Percentage; }

  void Describe(Fields& fields) override;
};

struct BehaviorEffectDurationCheatDeathData : BehaviorEffectAttackCountData {
  float Percentage = 1;  // the chance to be applied

  float GetPercentage() const override { return Percentage; }

  void Describe(Fields& fields) override;
};

struct BehaviorEffectDurationDazeData : BehaviorEffectActivationCountData {
  float Percentage = 1;  // the chance to be applied
  bool RemoveOnCasterDeparture = false;

  float GetPercentage() const override { return Percentage; }

  void Describe(Fields& fields) override;
};

struct BehaviorEffectDurationDodgeData : BehaviorEffectAttackCountData {
  float PercentageDodge = 0;
  float PercentageDamageReduction = 1;  // of a dodged attack

  float GetPercentage() const override { return PercentageDodge; }

  void Describe(Fields& fields) override;
};

// A cloak: dodges, and strengthens the next attack.
struct BehaviorEffectDurationInvisibleData : BehaviorEffectAttackCountData {
  float PercentageDodge = 0;
  float PercentageDamageReduction = 1;
  float MultiplierNextAttack = 0;

  float GetPercentage() const override { return PercentageDamageReduction; }

  void Describe(Fields& fields) override;
};

// Damage each turn, as a share of the attacker's.
struct BehaviorEffectDurationDotData : BehaviorEffectDurationData {
  float PercentagePerTick = 0;
  int32_t IsWounded = 0;  // 1 stands for a quarter more damage

  float GetPercentage() const override { return PercentagePerTick; }

  void Describe(Fields& fields) override;
};

struct BehaviorEffectDurationHealOnAttackData : BehaviorEffectDurationData {
  float Percentage = 0;  // of full health

  float GetPercentage() const override { return Percentage; }

  void Describe(Fields& fields) override;
};

struct BehaviorEffectDurationLifeLeechData : BehaviorEffectDurationData {
  float Percentage = 0;  // of the damage dealt

  float GetPercentage() const override { return Percentage; }

  void Describe(Fields& fields) override;
};

struct BehaviorEffectDurationShieldData : BehaviorEffectAttackCountData {
  float ShieldValue = 0;  // the share of an attack that it keeps off

  float GetPercentage() const override { return ShieldValue; }

  void Describe(Fields& fields) override;
};

struct BehaviorEffectDurationStunData : BehaviorEffectDurationData {
  float PercentageSuccess = 0;

  float GetPercentage() const override { return PercentageSuccess; }

  void Describe(Fields& fields) override;
};

struct BehaviorEffectDurationVulnerableData : BehaviorEffectAttackCountData {
  float DamageVulnerability = 0.25f;  // how much more damage the creature takes

  float GetPercentage() const override { return DamageVulnerability; }

  void Describe(Fields& fields) override;
};

struct BehaviorEffectDurationBuffPreventionData : BehaviorEffectDurationData {};
struct BehaviorEffectDurationCounterAttackData : BehaviorEffectDurationData {};
struct BehaviorEffectDurationLockdownData : BehaviorEffectDurationData {};
struct BehaviorEffectDurationOnOpponentEscapeData : BehaviorEffectDurationData {};
struct BehaviorEffectDurationSwapPreventionData : BehaviorEffectDurationData {};
struct BehaviorEffectDurationTauntData : BehaviorEffectAttackCountData {};

// Immunities of the same length share one line of text.
struct BehaviorEffectImmunityData : BehaviorEffectDurationData {
  bool CanGroupDescriptionWith(const BehaviorData& other) const override;
  // Whether others may share their line with this one.
  virtual bool IsGroupedByOthers() const { return true; }
};

struct BehaviorEffectDurationDamageReductionImmuneData : BehaviorEffectImmunityData {};
struct BehaviorEffectDurationDebuffImmuneData : BehaviorEffectImmunityData {};
struct BehaviorEffectDurationDoTImmuneData : BehaviorEffectImmunityData {};
struct BehaviorEffectDurationSpeedReductionImmuneData : BehaviorEffectImmunityData {};
struct BehaviorEffectDurationStunImmuneData : BehaviorEffectImmunityData {};
struct BehaviorEffectDurationSwapPreventionImmuneData : BehaviorEffectImmunityData {};
struct BehaviorEffectDurationVulnerableImmuneData : BehaviorEffectImmunityData {};
struct BehaviorEffectDurationHealDebuffImmuneData : BehaviorEffectImmunityData {
  bool IsGroupedByOthers() const override { return false; }
};

}  // namespace Zal
