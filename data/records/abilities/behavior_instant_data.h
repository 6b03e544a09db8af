// Effects that act at once.
#pragma once
#include "data/records/abilities/behavior_data.h"

namespace Zal {

// Adds no fields, so Describe in the derived records goes on to that of BehaviorData.
struct BehaviorEffectInstantData : BehaviorData {};

// The order matters: names are paired with values by position, and tables by value cover a range
// from a first to a last one. A value put in the middle shifts all that follow.
enum class CleansingEffect {
  All,
  DamageOverTime,
  DebuffAttack,
  DebuffCrit,
  DebuffSpeed,
  Lockdown,
  SwapPrevention,
  Vulnerable,
  DebuffArmor,
  DebuffHeal,
  // Last, so ranges that end at DebuffHeal leave it out.
  Daze
};
EnumerationNames NamesOf(CleansingEffect);

// Removes bad effects.
struct BehaviorEffectInstantCleansedData : BehaviorEffectInstantData {
  // Stays All when the data names no effect.
  CleansingEffect CleanseEffect = CleansingEffect::All;

  bool CanGroupDescriptionWith(const BehaviorData& other) const override;

  void Describe(Fields& fields) override;
};

enum class NullifyingEffect {
  All,
  Cloak,
  Dodge,
  BuffAttack,
  BuffCrit,
  BuffSpeed,
  BuffArmor,
  Taunt,
  BuffHeal,
  // Past BuffHeal, where the range of the icons ends; that of the texts includes it.
  CheatDeath
};
EnumerationNames NamesOf(NullifyingEffect);

// Removes good effects.
struct BehaviorEffectInstantNullifyData : BehaviorEffectInstantData {
  NullifyingEffect NullifyEffect = NullifyingEffect::All;

  bool CanGroupDescriptionWith(const BehaviorData& other) const override;

  void Describe(Fields& fields) override;
};

// These carry no values of their own. Their class alone says what happens, and texts are looked up
// by it.
struct BehaviorEffectInstantDestroyShieldsData : BehaviorEffectInstantData {};
struct BehaviorEffectInstantRemoveDebuffDamageData : BehaviorEffectInstantData {};
struct BehaviorEffectInstantReturnHandData : BehaviorEffectInstantData {};  // a forced swap
struct BehaviorEffectInstantScrubbedData : BehaviorEffectInstantData {};

}  // namespace Zal
