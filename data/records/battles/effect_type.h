// The effects that battles put on creatures.
#pragma once
#include "data/framework/record.h"

namespace Zal {

enum class Effect {
  Unknown,
  Invincible,
  DamageReduction,
  NoDamageReduction,
  Stun,
  Cleanse,
  Scrub,
  BuffAttack,
  BuffCrit,
  BuffSpeed,
  BuffArmor,
  DebuffAttack,
  DebuffCrit,
  DebuffSpeed,
  DebuffArmor,
  BuffHeal,
  DebuffHeal,
  BuffPrevention,
  DamageOverTime,
  LifeLeech,
  DebuffImmune,
  Deceleration,
  Acceleration,
  SwapPrevention,
  Wounded,
  CounterAttack,
  Invisible,
  HealOnAttack,
  ReturnToHand,
  IncreaseDuration,
  Vulnerable,
  Shield,
  FailToDebuff,
  FailToBuff,
  DotImmune,
  SpeedReductionImmune,
  DamageReductionImmune,
  SwapPreventionImmune,
  StunImmune,
  VulnerableImmune,
  InstantResisted,
  DestroyShield,
  Dodge,
  Lockdown,
  RemoveDebuffDamage,
  Nullify,
  HealingOverTime,
  Taunt,
  Rend,
  OnOpponentEscape,
  Affliction,
  CheatDeath,
  Daze
};
EnumerationNames NamesOf(Effect);

struct EffectType {
  using Effect = Zal::Effect;

  // The localisation key of an effect's name; "Invalid" for effects that have none.
  static std::string_view GetLocString(Effect effect);
};

}  // namespace Zal
