/*
 * Ties the texts for behaviours to their names in the data. Records derived from BehaviorLocData
 * or BehaviorDamageLocData add their own fields and then call the base, while those with texts for
 * single effects have no LocInfo and name their lines themselves.
 */
#include "data/records/abilities/behavior_loc_data.h"

namespace Zal {

void BehaviorLocData::Describe(Fields& fields) { fields("LocInfo", LocInfo); }

void BehaviorDamageLocData::Describe(Fields& fields) {
  fields("OnlyDamageLoc", OnlyDamageLoc);
  fields("OnlyDamageMultipleLoc", OnlyDamageMultipleLoc);
  fields("WithEffectsLoc", WithEffectsLoc);
  fields("WithEffectsMultipleLoc", WithEffectsMultipleLoc);
  fields("BypassLoc", BypassLoc);
  fields("BypassDodge", BypassDodge);
  fields("BypassArmor", BypassArmor);
  fields("BypassThreshold", BypassThreshold);
  fields("IsAutoCriticalHit", IsAutoCriticalHit);
  BehaviorLocData::Describe(fields);
}

void BehaviorDamageHpLocData::Describe(Fields& fields) {
  fields("SacrificeLoc", SacrificeLoc);
  // Goes on through BehaviorDamageLocData to BehaviorLocData, so "LocInfo" is read as well. It
  // holds the line for damage to others, beside SacrificeLoc.
  BehaviorDamageLocData::Describe(fields);
}

void BehaviorHealPercentLocData::Describe(Fields& fields) {
  fields("HealByTargetMaxHpLoc", HealByTargetMaxHpLoc);
  fields("HealByDamageLoc", HealByDamageLoc);
  BehaviorLocData::Describe(fields);
}

void BehaviorBuffDebuffLocData::Describe(Fields& fields) {
  fields("BuffLoc", BuffLoc);
  fields("DebuffLoc", DebuffLoc);
  // In the order of Attribute, as the names are given by position.
  Attributes.Describe(fields, "AttackPower", "Speed", "CriticalHitChance", "Armor", "Heal");
}

void BehaviorResistanceBuffDebuffLocData::Describe(Fields& fields) {
  fields("BuffLoc", BuffLoc);
  fields("BuffConstantLoc", BuffConstantLoc);
  fields("DebuffLoc", DebuffLoc);
  fields("DebuffConstantLoc", DebuffConstantLoc);
  // Eleven names, up to ArmorDebuff. The icons for resistances go two values further, to Daze.
  Resistances.Describe(fields, "All", "Stun", "SwapPrevention", "Rend", "DoT", "Distraction", "SpeedDebuff",
                       "CriticalChanceDebuff", "Taunt", "Vulnerability", "ArmorDebuff");
}

void BehaviorCleanseLocData::Describe(Fields& fields) {
  fields("CleanseLoc", CleanseLoc);
  // Ten names, from All to DebuffHeal; Daze lies outside of the range.
  Effects.Describe(fields, "All", "DamageOverTime", "DebuffAttack", "DebuffCrit", "DebuffSpeed", "Lockdown",
                   "SwapPrevention", "Vulnerable", "DebuffArmor", "DebuffHeal");
}

void BehaviorNullifyLocData::Describe(Fields& fields) {
  fields("NullifyLoc", NullifyLoc);
  // Ten names here against nine for the icons, since this range goes on to CheatDeath.
  Effects.Describe(fields, "All", "Cloak", "Dodge", "BuffAttack", "BuffCrit", "BuffSpeed", "BuffArmor",
                   "Taunt", "BuffHeal", "CheatDeath");
}

void BehaviorImmuneLocData::Describe(Fields& fields) {
  fields("ImmuneLoc", ImmuneLoc);
  // Plain members and not a range, because an immunity is told by its class and has no value to
  // look up.
  fields("AllDebuff", AllDebuff);
  fields("DamageReduction", DamageReduction);
  fields("DoT", DoT);
  fields("SpeedReduction", SpeedReduction);
  fields("Stun", Stun);
  fields("SwapPrevention", SwapPrevention);
  fields("Vulnerability", Vulnerability);
}

}  // namespace Zal
