// All kinds of effects that a creature of a battle can have, in one table: how the server calls them, whether
// they help, and how they are shown. A new kind is a member of EffectKind and a row in effect_kinds.cpp; it needs
// a class only when it has fields of its own (battle_effect.h).
#pragma once
#include <string_view>

#include "battle/model/floating_text_icon.h"
#include "battle/model/record.h"

namespace Zal {

enum class EffectKind : int32_t {
  Accelerate,
  Armor,
  BuffArmor,
  BuffAttack,
  BuffCrit,
  BuffHeal,
  BuffPrevention,
  BuffResistance,
  BuffSpeed,
  CheatDeath,
  Cleanse,
  CounterAttack,
  DamageOverTime,
  DamageReductionImmune,
  Daze,
  DebuffArmor,
  DebuffAttack,
  DebuffCrit,
  DebuffHeal,
  DebuffImmune,
  DebuffResistance,
  DebuffSpeed,
  Decelerate,
  DestroyShields,
  Dodge,
  DodgeFeedback,
  DotImmune,
  FailToBuff,
  FailToDebuff,
  FailedToApply,
  HealDebuffImmune,
  HealOnAttack,
  HealingOverTime,
  InstantResisted,
  Invisible,
  LifeLeech,
  Lockdown,
  Nullify,
  OnOpponentEscape,
  RemoveDebuffDamage,
  ReturnToHand,
  Revenge,
  Scrub,
  Shield,
  SpeedReductionImmune,
  Stun,
  StunImmune,
  SwapPrevention,
  SwapPreventionImmune,
  Taunt,
  Vulnerable,
  VulnerableImmune,
  Wounded
};

// How its text is coloured, and what a cleansing or a nullifying ability takes away.
enum class EffectNature { Buff, DefenseBuff, Debuff };
// Whether the ability that applied it meant well.
enum class EffectIntent { Help, Harm };

// Which effects a list shows first.
enum class StatusEffectPriority : int32_t {
  SwapPrevention = -10,
  Other = 0,
  Revenge = 10,
  Taunt = 20,
  Stun = 30
};

struct EffectTraits {
  EffectKind Kind;
  std::string_view Code;  // what the server calls it; empty for what only the client makes
  Ptr<BattleEffect> (*Create)(EffectKind);
  EffectNature Nature;
  EffectIntent Intent;
  std::string_view Key;  // of its visuals
  std::string_view NameId;
  FloatingTextIcon Icon;
  std::string_view DescriptionId;  // empty where the name says all
  std::string_view
      ShortDescriptionId;  // for one that doesn't end with a number of attacks, when that reads otherwise
  std::string_view PercentPlace;  // where its description has the percentage
};

const EffectTraits& TraitsOf(EffectKind kind);
// None for a code that the server doesn't use.
const EffectTraits* FindTraits(std::string_view code);

}  // namespace Zal
