#include "data/records/battles/effect_type.h"

namespace Zal {

EnumerationNames NamesOf(Effect) {
  static constexpr auto NAMES = NumberedNames(
      "Unknown", "Invincible", "DamageReduction", "NoDamageReduction", "Stun", "Cleanse", "Scrub",
      "BuffAttack", "BuffCrit", "BuffSpeed", "BuffArmor", "DebuffAttack", "DebuffCrit", "DebuffSpeed",
      "DebuffArmor", "BuffHeal", "DebuffHeal", "BuffPrevention", "DamageOverTime", "LifeLeech",
      "DebuffImmune", "Deceleration", "Acceleration", "SwapPrevention", "Wounded", "CounterAttack",
      "Invisible", "HealOnAttack", "ReturnToHand", "IncreaseDuration", "Vulnerable", "Shield", "FailToDebuff",
      "FailToBuff", "DotImmune", "SpeedReductionImmune", "DamageReductionImmune", "SwapPreventionImmune",
      "StunImmune", "VulnerableImmune", "InstantResisted", "DestroyShield", "Dodge", "Lockdown",
      "RemoveDebuffDamage", "Nullify", "HealingOverTime", "Taunt", "Rend", "OnOpponentEscape", "Affliction",
      "CheatDeath", "Daze");
  return NAMES;
}

namespace {

// Data and texts rely on these keys as they are, also on the one that lacks its first letter.
constexpr std::array<std::string_view, 53> KEYS = {"Invalid",
                                                   "IDS_EFFECT_INVINCIBLE",
                                                   "IDS_DISTRACTED",
                                                   "IDS_NO_DISTRACTED",
                                                   "IDS_STUNNED",
                                                   "IDS_CLEANSED",
                                                   "IDS_SCRUB",
                                                   "IDS_ATTACKBUFF",
                                                   "IDS_CRITBUFF",
                                                   "IDS_BUFF_SPEED",
                                                   "IDS_REACTIVE_EFFECT_INCREASE_ARMOR",
                                                   "IDS_DEBUFF_ATTACK",
                                                   "IDS_CRIT_REDUCED",
                                                   "IDS_SLOWED",
                                                   "DS_REACTIVE_EFFECT_DECREASE_ARMOR",
                                                   "IDS_HEAL_BUFFED",
                                                   "IDS_HEAL_DEBUFFED",
                                                   "IDS_BUFF_PREVENTION",
                                                   "IDS_DAMAGE_OVER_TIME",
                                                   "IDS_LIFE_LEECHED",
                                                   "IDS_IMMUNE",
                                                   "IDS_SLOWED",
                                                   "IDS_ACCELERATED",
                                                   "IDS_SWAP_PREVENTED",
                                                   "IDS_DAMAGE_OVER_TIME",
                                                   "IDS_COUNTERATTACK",
                                                   "IDS_EFFECT_INVISIBLE",
                                                   "IDS_HEALONATTACK",
                                                   "Invalid",
                                                   "Invalid",
                                                   "IDS_VULNERABLE",
                                                   "IDS_SHIELDED",
                                                   "Invalid",
                                                   "Invalid",
                                                   "IDS_DOTIMMUNE",
                                                   "IDS_SPEEDREDUCTIONIMMUNE",
                                                   "IDS_DAMAGEREDUCTIONIMMUNE",
                                                   "IDS_SWAPREDUCTIONIMMUNE",
                                                   "IDS_STUNIMMUNE",
                                                   "IDS_IMMUNETOVULNERABLE",
                                                   "IDS_INSTANTRESISTED",
                                                   "IDS_DESTROYSHIELD",
                                                   "IDS_DODGE",
                                                   "IDS_LOCKDOWN",
                                                   "IDS_REMOVEDEBUFFDAMAGE",
                                                   "IDS_NULLIFY",
                                                   "IDS_HEALINGOVERTIME",
                                                   "Invalid",
                                                   "Invalid",
                                                   "IDS_ONOPPONENTESCAPE",
                                                   "IDS_AFFLICTION",
                                                   "IDS_CHEAT_DEATH",
                                                   "IDS_DAZED"};

}  // namespace

std::string_view EffectType::GetLocString(Effect effect) {
  const auto number = static_cast<size_t>(effect);
  return number < KEYS.size() ? KEYS[number] : KEYS[0];
}

}  // namespace Zal
