/*
 * Ties the links of the ability wording config to their keys in the data, so that code holding
 * this one record can reach the target, priority, special and duration texts as well as those of
 * the separate kinds of behaviour.
 */
#include "data/records/abilities/localization_segment_config.h"

namespace Zal {

void LocalizationSegmentConfig::Describe(Fields& fields) {
  fields("TargetLocData", TargetLocData);
  fields("PriorityLocData", PriorityLocData);
  fields("SpecialLocData", SpecialLocData);
  fields("DurationLocData", DurationLocData);
  fields("BuffDebuff", BuffDebuff);
  fields("Cleanse", Cleanse);
  fields("DamageBasic", DamageBasic);
  fields("DamageHp", DamageHp);
  fields("DamageMetabolize", DamageMetabolize);
  fields("DestroyShield", DestroyShield);
  fields("Dodge", Dodge);
  // The key has a capital T like the member, while the linked type spells it Dot.
  fields("DoT", DoT);
  fields("HealOnAttack", HealOnAttack);
  fields("HealPercent", HealPercent);
  fields("Immune", Immune);
  fields("Invisible", Invisible);
  fields("LifeLeech", LifeLeech);
  fields("Lockdown", Lockdown);
  fields("Nullify", Nullify);
  fields("RemoveDebuffDamage", RemoveDebuffDamage);
  fields("ResistanceBuffDebuff", ResistanceBuffDebuff);
  fields("ReturnHand", ReturnHand);
  fields("Scrubbed", Scrubbed);
  fields("Shield", Shield);
  fields("Stun", Stun);
  fields("SwapPrevention", SwapPrevention);
  fields("Taunt", Taunt);
  fields("Vulnerable", Vulnerable);
  fields("CheatDeath", CheatDeath);
  fields("Daze", Daze);
}

}  // namespace Zal
