// The wording of each kind of behaviour in ability descriptions. Several behaviours may share a line; what
// they change, remove or prevent then fills "${effects}", by the texts for single effects.
#pragma once
#include "data/records/abilities/behavior_duration_data.h"
#include "data/records/abilities/behavior_instant_data.h"
#include "data/records/abilities/localization_segment_data.h"

namespace Zal {

struct BehaviorLocData : LocalizationSegmentData {
  Ptr<Zal::LocInfo> LocInfo;

  void Describe(Fields& fields) override;

 protected:
  BehaviorLocData() = default;
};

struct BehaviorCheatDeathLocData : BehaviorLocData {};
struct BehaviorDazeLocData : BehaviorLocData {};
struct BehaviorDestroyShieldLocData : BehaviorLocData {};
struct BehaviorDodgeLocData : BehaviorLocData {};
struct BehaviorDotLocData : BehaviorLocData {};
struct BehaviorHealOnAttackLocData : BehaviorLocData {};
struct BehaviorInvisibleLocData : BehaviorLocData {};
struct BehaviorLifeLeechLocData : BehaviorLocData {};
struct BehaviorLockdownLocData : BehaviorLocData {};
struct BehaviorRemoveDebuffDamageLocData : BehaviorLocData {};
struct BehaviorReturnHandLocData : BehaviorLocData {};
struct BehaviorScrubbedLocData : BehaviorLocData {};
struct BehaviorShieldLocData : BehaviorLocData {};
struct BehaviorStunLocData : BehaviorLocData {};
struct BehaviorSwapPreventionLocData : BehaviorLocData {};
struct BehaviorTauntLocData : BehaviorLocData {};
struct BehaviorVulnerableLocData : BehaviorLocData {};

// One hit or several, with effects or without.
struct BehaviorDamageLocData : BehaviorLocData {
  std::string OnlyDamageLoc;
  std::string OnlyDamageMultipleLoc;
  std::string WithEffectsLoc;
  std::string WithEffectsMultipleLoc;
  std::string BypassLoc;  // around the names of all that the damage bypasses
  std::string BypassDodge;
  std::string BypassArmor;
  std::string BypassThreshold;
  std::string IsAutoCriticalHit;

  void Describe(Fields& fields) override;

 protected:
  BehaviorDamageLocData() = default;
};

struct BehaviorDamageBasicLocData : BehaviorDamageLocData {};
struct BehaviorDamageMetabolizeLocData : BehaviorDamageLocData {};
struct BehaviorDamageHpLocData : BehaviorDamageLocData {
  Ptr<Zal::LocInfo> SacrificeLoc;  // for a creature that hurts itself

  void Describe(Fields& fields) override;
};

// The line's icon is that of the LocInfo, but its text isn't.
struct BehaviorHealPercentLocData : BehaviorLocData {
  std::string HealByTargetMaxHpLoc;
  std::string HealByDamageLoc;

  void Describe(Fields& fields) override;
};

struct BehaviorBuffDebuffLocData : LocalizationSegmentData {
  using Attribute = BehaviorEffectDurationBuffDebuffData::Attribute;

  Ptr<LocInfo> BuffLoc;
  Ptr<LocInfo> DebuffLoc;
  LocIdsByValue<Attribute, Attribute::AttackPower, Attribute::Heal> Attributes;

  void Describe(Fields& fields) override;
};

struct BehaviorResistanceBuffDebuffLocData : LocalizationSegmentData {
  Ptr<LocInfo> BuffLoc;
  std::string BuffConstantLoc;  // shown instead when the resistance stays the same each turn
  Ptr<LocInfo> DebuffLoc;
  std::string DebuffConstantLoc;
  LocIdsByValue<AfflictionResistance, AfflictionResistance::All, AfflictionResistance::ArmorDebuff>
      Resistances;

  void Describe(Fields& fields) override;
};

struct BehaviorCleanseLocData : LocalizationSegmentData {
  Ptr<LocInfo> CleanseLoc;
  LocIdsByValue<CleansingEffect, CleansingEffect::All, CleansingEffect::DebuffHeal> Effects;

  void Describe(Fields& fields) override;
};

struct BehaviorNullifyLocData : LocalizationSegmentData {
  Ptr<LocInfo> NullifyLoc;
  LocIdsByValue<NullifyingEffect, NullifyingEffect::All, NullifyingEffect::CheatDeath> Effects;

  void Describe(Fields& fields) override;
};

struct BehaviorImmuneLocData : LocalizationSegmentData {
  Ptr<LocInfo> ImmuneLoc;
  std::string AllDebuff;
  std::string DamageReduction;
  std::string DoT;
  std::string SpeedReduction;
  std::string Stun;
  std::string SwapPrevention;
  std::string Vulnerability;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
