/*
 * Chooses the icon that stands for a behaviour and ties the members of the icon records to their
 * names in the data. A strength becomes a tier in TierOf and the tier picks one icon out of four;
 * damage also picks the set of four by its flags. Changes of attributes go by the sign of their
 * percentage, immunities by the class of the behaviour. The pointers returned lead into the record
 * itself, so they hold only as long as the record does, and null means that it has no icon to
 * offer.
 */
#include "data/records/abilities/behavior_icon_kinds.h"

#include <cmath>
#include <typeindex>
#include <unordered_map>

namespace Zal {

// --- Four looks

IconTier IconTierThresholds::TierOf(float value) const {
  // The comparisons are strict, so a value equal to a threshold is already in the next tier: with
  // the defaults, 1.4 is Minor, 1.5 Medium, 2 Major and 3 Max. The checks stop at the first match
  // and so count on thresholds that rise; a medium one at or below the minor one would leave no
  // value for Medium.
  if (value < MinorThresholdMultiplier) return IconTier::Minor;
  if (value < MediumThresholdMultiplier) return IconTier::Medium;
  return value < MajorThresholdMultiplier ? IconTier::Major : IconTier::Max;
}

void IconTierThresholds::Describe(Fields& fields) {
  // The owner hands over its own Fields, so these names stand beside those of its icons, not in a
  // nested record.
  fields("MinorThresholdMultiplier", MinorThresholdMultiplier);
  fields("MediumThresholdMultiplier", MediumThresholdMultiplier);
  fields("MajorThresholdMultiplier", MajorThresholdMultiplier);
}

const IconInfo* BehaviorDamageHpIconData::GetIconInfo(const BehaviorDamageHpBasedData& damage) const {
  // A hit on oneself has a single look whatever its strength, so this comes before the tiers.
  // Other hits go by DamageMultiplier, not by GetPercentage as in the base.
  if (damage.TargetGroup == BehaviorData::TargetGroupType::Self) return &SelfSacrificeIcon;
  return Icons.Find(Thresholds.TierOf(damage.DamageMultiplier));
}

void BehaviorDamageHpIconData::Describe(Fields& fields) {
  fields("SelfSacrificeIcon", SelfSacrificeIcon);
  // Adds the four tier icons and the thresholds, which would otherwise keep their defaults.
  TieredIconDataOf::Describe(fields);
}

// --- Damage

const IconInfo* DamageIcons::Find(const BehaviorDamageBasicData& damage) const {
  const IconTier tier = Thresholds.TierOf(damage.DamageMultiplier);
  // The order decides when several flags are set: a hit with a multiplier of 2.5 that has both
  // AutomaticCriticalHit and DodgeBypass gets the Major icon of AutoCrit. The tier is worked out
  // once, as the sets share their thresholds.
  if (damage.AutomaticCriticalHit) return AutoCrit.Find(tier);
  if (damage.DefenceBypass) return DefenceBypass.Find(tier);
  if (damage.DodgeBypass) return DodgeBypass.Find(tier);
  return (damage.IsTinyTresholdBypass ? TinyThresholdBypass : Default).Find(tier);
}

void DamageIcons::Describe(Fields& fields) {
  // Names pair with tiers by position, from Minor to Max. ByValue checks their number when
  // compiling but not their order, so two swapped names would quietly swap the icons.
  DefenceBypass.Describe(fields, "MinorDefenceBypassIcon", "MediumDefenceBypassIcon",
                         "MajorDefenceBypassIcon", "MaxDefenceBypassIcon");
  DodgeBypass.Describe(fields, "MinorDodgeBypassIcon", "MediumDodgeBypassIcon", "MajorDodgeBypassIcon",
                       "MaxDodgeBypassIcon");
  AutoCrit.Describe(fields, "MinorAutoCritIcon", "MediumAutoCritIcon", "MajorAutoCritIcon",
                    "MaxAutoCritIcon");
  TinyThresholdBypass.Describe(fields, "MinorTinyThresholdBypassIcon", "MediumTinyThresholdBypassIcon",
                               "MajorTinyThresholdBypassIcon", "MaxTinyThresholdBypassIcon");
  Thresholds.Describe(fields);
}

void BehaviorDamageBasicIconData::Describe(Fields& fields) {
  Icons.Describe(fields);
  // DamageIcons leaves this set to its owner. The other owner, BehaviorDamageMetabolizeIconData,
  // reads the same set under names such as "MinorIconInfo".
  Icons.Default.Describe(fields, "MinorDefaultIcon", "MediumDefaultIcon", "MajorDefaultIcon",
                         "MaxDefaultIcon");
}

void BehaviorDamageMetabolizeIconData::Describe(Fields& fields) {
  Icons.Describe(fields);
  Icons.Default.Describe(fields, "MinorIconInfo", "MediumIconInfo", "MajorIconInfo", "MaxIconInfo");
}

// --- Attributes

const IconInfo* BehaviorBuffDebuffIconData::GetSpeedIcon(float percentage) const {
  // Zero counts as a buff here, as it does in GetIconInfo.
  const bool isBuff = percentage >= 0;
  const float size = std::abs(percentage);
  if (size < ThresholdMultiplier) return isBuff ? &MinorSpeedBuffIconInfo : &MinorSpeedDebuffIconInfo;
  if (size > ThresholdMultiplier) return isBuff ? &MajorSpeedBuffIconInfo : &MajorSpeedDebuffIconInfo;
  // Reached when the size equals the threshold. With the default of 0.5, a change of -0.3 is a
  // minor debuff, -0.5 a medium one and 0.75 a major buff. A float holds 0.5 exactly, so the
  // comparison can hit it.
  return isBuff ? &MediumSpeedBuffIconInfo : &MediumSpeedDebuffIconInfo;
}

const IconInfo* BehaviorBuffDebuffIconData::GetIconInfo(
    const BehaviorEffectDurationBuffDebuffData& change) const {
  using enum BehaviorEffectDurationBuffDebuffData::Attribute;
  const bool isBuff = change.Percentage >= 0;
  switch (change.AffectedAttribute) {
    case AttackPower:
      return isBuff ? &AttackBuffIconInfo : &AttackDebuffIconInfo;
    case Speed:
      // Speed alone has icons by size; for the other attributes the sign is enough.
      return GetSpeedIcon(change.Percentage);
    case CriticalHitChance:
      return isBuff ? &CritChanceBuffIconInfo : &CritChanceDebuffIconInfo;
    case Armor:
      return isBuff ? &ArmorBuffIconInfo : &ArmorDebuffIconInfo;
    case Heal:
      return isBuff ? &HealBuffIconInfo : &HealDebuffIconInfo;
  }
  // For an attribute without a case above.
  return nullptr;
}

void BehaviorBuffDebuffIconData::Describe(Fields& fields) {
  fields("AttackBuffIconInfo", AttackBuffIconInfo);
  fields("AttackDebuffIconInfo", AttackDebuffIconInfo);
  fields("MinorSpeedBuffIconInfo", MinorSpeedBuffIconInfo);
  fields("MediumSpeedBuffIconInfo", MediumSpeedBuffIconInfo);
  fields("MajorSpeedBuffIconInfo", MajorSpeedBuffIconInfo);
  fields("MinorSpeedDebuffIconInfo", MinorSpeedDebuffIconInfo);
  fields("MediumSpeedDebuffIconInfo", MediumSpeedDebuffIconInfo);
  fields("MajorSpeedDebuffIconInfo", MajorSpeedDebuffIconInfo);
  fields("CritChanceBuffIconInfo", CritChanceBuffIconInfo);
  fields("CritChanceDebuffIconInfo", CritChanceDebuffIconInfo);
  fields("ArmorBuffIconInfo", ArmorBuffIconInfo);
  fields("ArmorDebuffIconInfo", ArmorDebuffIconInfo);
  fields("HealBuffIconInfo", HealBuffIconInfo);
  fields("HealDebuffIconInfo", HealDebuffIconInfo);
  // One limit for both directions, since GetSpeedIcon compares it with the size without its sign.
  fields("ThresholdMultiplier", ThresholdMultiplier);
}

void BehaviorResistanceBuffDebuffIconData::Describe(Fields& fields) {
  // Thirteen names for each side, in the order of AfflictionResistance from All to Daze.
  Buffs.Describe(fields, "BuffAll", "BuffStun", "BuffSwapPrevention", "BuffRend", "BuffDoT",
                 "BuffDistraction", "BuffSpeedDebuff", "BuffCriticalChanceDebuff", "BuffTaunt",
                 "BuffVulnerability", "BuffArmorDebuff", "BuffHealDebuff", "BuffDaze");
  Debuffs.Describe(fields, "DebuffAll", "DebuffStun", "DebuffSwapPrevention", "DebuffRend", "DebuffDoT",
                   "DebuffDistraction", "DebuffSpeedDebuff", "DebuffCriticalChanceDebuff", "DebuffTaunt",
                   "DebuffVulnerability", "DebuffArmorDebuff", "DebuffHealDebuff", "DebuffDaze");
}

// --- Effects

void BehaviorCleanseIconData::Describe(Fields& fields) {
  // Ten names in the order of CleansingEffect, from All to DebuffHeal. They are worded differently
  // from the values, so position alone links the two.
  Icons.Describe(fields, "CleanseAllIconInfo", "CleanseDoTIconInfo", "CleanseDebuffAttackIconInfo",
                 "CleanseDebuffCritIconInfo", "CleanseDebuffSpeedIconInfo", "CleanseLockdownIconInfo",
                 "CleanseSwapPrevIconInfo", "CleanseVulnerableIconInfo", "CleanseDebuffArmorIconInfo",
                 "CleanseDebuffHealIconInfo");
}

void BehaviorNullifyIconData::Describe(Fields& fields) {
  Icons.Describe(fields, "All", "Cloak", "Dodge", "BuffAttack", "BuffCrit", "BuffSpeed", "BuffArmor", "Taunt",
                 "BuffHeal");
}

const IconInfo* BehaviorImmuneIconData::FindIconInfo(const BehaviorData& behavior) const {
  using Icon = IconInfo BehaviorImmuneIconData::*;
  // Leads from a class to a pointer to a member, not to an icon, so one table built on the first
  // call serves all records of this type. FindMatchBehavior relies on it too: an immunity without
  // an entry is neither matched nor drawn here.
  static const std::unordered_map<std::type_index, Icon> ICONS = {
      {typeid(BehaviorEffectDurationDamageReductionImmuneData), &BehaviorImmuneIconData::DamageReductionIcon},
      {typeid(BehaviorEffectDurationDebuffImmuneData), &BehaviorImmuneIconData::AllDebuffIcon},
      {typeid(BehaviorEffectDurationDoTImmuneData), &BehaviorImmuneIconData::DoTIcon},
      {typeid(BehaviorEffectDurationSpeedReductionImmuneData), &BehaviorImmuneIconData::SpeedReductionIcon},
      {typeid(BehaviorEffectDurationStunImmuneData), &BehaviorImmuneIconData::StunIcon},
      {typeid(BehaviorEffectDurationSwapPreventionImmuneData), &BehaviorImmuneIconData::SwapPreventionIcon},
      {typeid(BehaviorEffectDurationVulnerableImmuneData), &BehaviorImmuneIconData::VulnerabilityIcon},
      {typeid(BehaviorEffectDurationHealDebuffImmuneData), &BehaviorImmuneIconData::HealDebuffIcon},
  };
  // Through the reference, typeid gives the class of the object itself, not BehaviorData. A class
  // derived from a listed one isn't found.
  const auto icon = ICONS.find(typeid(behavior));
  return icon == ICONS.end() ? nullptr : &(this->*icon->second);
}

void BehaviorImmuneIconData::Describe(Fields& fields) {
  fields("AllDebuffIcon", AllDebuffIcon);
  fields("DamageReductionIcon", DamageReductionIcon);
  fields("DoTIcon", DoTIcon);
  fields("SpeedReductionIcon", SpeedReductionIcon);
  fields("StunIcon", StunIcon);
  fields("SwapPreventionIcon", SwapPreventionIcon);
  fields("VulnerabilityIcon", VulnerabilityIcon);
  fields("HealDebuffIcon", HealDebuffIcon);
}

}  // namespace Zal
