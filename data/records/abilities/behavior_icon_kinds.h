// How behaviours look in the icons of abilities, with a record for nearly each kind of behaviour. Of some
// kinds, strong ones look different from weak ones.
#pragma once
#include <typeinfo>

#include "data/records/abilities/behavior_duration_data.h"
#include "data/records/abilities/behavior_hp_data.h"
#include "data/records/abilities/behavior_icon_data.h"
#include "data/records/abilities/behavior_instant_data.h"
#include "data/records/abilities/by_value.h"

namespace Zal {

// The base of records that draw behaviours of one class, though not of classes derived from it.
template <class Behavior>
struct IconDataOf : IndividualBehaviorIconData {
  // Compares the object's own class, so a behaviour of a derived class is refused. That leaves it
  // to a record made for the derived class.
  bool FindMatchBehavior(const BehaviorData& behavior) const final {
    return typeid(behavior) == typeid(Behavior);
  }
  // Call it only after FindMatchBehavior has agreed: the cast to a reference throws std::bad_cast
  // for a behaviour of an unrelated class.
  const IconInfo* FindIconInfo(const BehaviorData& behavior) const final {
    return GetIconInfo(dynamic_cast<const Behavior&>(behavior));
  }
  // Gets the behaviour already cast to its class. The result still belongs to the record and may
  // be null, for example when ByValue has no place for the value.
  virtual const IconInfo* GetIconInfo(const Behavior& behavior) const = 0;
};

// --- One look

template <class Behavior>
struct SingleIconDataOf : IconDataOf<Behavior> {
  // The type is written with its namespace because the member takes the same name and hides it
  // within the class.
  Zal::IconInfo IconInfo;

  // The behaviour has no name here since its values don't matter; its class was checked by
  // FindMatchBehavior.
  const Zal::IconInfo* GetIconInfo(const Behavior&) const override { return &IconInfo; }
  void Describe(Fields& fields) override { fields("IconInfo", IconInfo); }
};

// The records of this group add nothing of their own. The template argument alone decides which
// behaviour one of them matches.
struct BehaviorCheatDeathIconData : SingleIconDataOf<BehaviorEffectDurationCheatDeathData> {};
struct BehaviorDazeIconData : SingleIconDataOf<BehaviorEffectDurationDazeData> {};
struct BehaviorDodgeIconData : SingleIconDataOf<BehaviorEffectDurationDodgeData> {};
struct BehaviorInvisibleIconData : SingleIconDataOf<BehaviorEffectDurationInvisibleData> {};
struct BehaviorLifeLeechIconData : SingleIconDataOf<BehaviorEffectDurationLifeLeechData> {};
struct BehaviorLockdownIconData : SingleIconDataOf<BehaviorEffectDurationLockdownData> {};
struct BehaviorRemoveDebuffDamageIconData : SingleIconDataOf<BehaviorEffectInstantRemoveDebuffDamageData> {};
struct BehaviorReturnHandIconData : SingleIconDataOf<BehaviorEffectInstantReturnHandData> {};
struct BehaviorScrubbedIconData : SingleIconDataOf<BehaviorEffectInstantScrubbedData> {};
struct BehaviorSwapPreventionIconData : SingleIconDataOf<BehaviorEffectDurationSwapPreventionData> {};
struct BehaviorTauntIconData : SingleIconDataOf<BehaviorEffectDurationTauntData> {};
struct BehaviorVulnerableIconData : SingleIconDataOf<BehaviorEffectDurationVulnerableData> {};

// --- Two looks

template <class Behavior>
struct MinorMajorIconDataOf : IconDataOf<Behavior> {
  IconInfo MinorIconInfo;
  IconInfo MajorIconInfo;
  float ThresholdPercentageForMajorIcon = 0.5f;  // itself still minor

  // With the default threshold, 0.5 gives the minor icon and 0.6 the major one. The sign isn't
  // removed, so a negative percentage is minor however large it is.
  const IconInfo* GetIconInfo(const Behavior& behavior) const override {
    return behavior.GetPercentage() > ThresholdPercentageForMajorIcon ? &MajorIconInfo : &MinorIconInfo;
  }
  void Describe(Fields& fields) override {
    fields("MinorIconInfo", MinorIconInfo);
    fields("MajorIconInfo", MajorIconInfo);
    fields("ThresholdPercentageForMajorIcon", ThresholdPercentageForMajorIcon);
  }
};

// Any behaviour used with this template needs a GetPercentage that grows with its strength, as
// that is all the choice looks at.
struct BehaviorHealOnAttackIconData : MinorMajorIconDataOf<BehaviorEffectDurationHealOnAttackData> {};
struct BehaviorHealPercentageIconData : MinorMajorIconDataOf<BehaviorHealPercentageData> {};
struct BehaviorShieldIconData : MinorMajorIconDataOf<BehaviorEffectDurationShieldData> {};

// --- Four looks

enum class IconTier { Minor, Medium, Major, Max };
using IconsByTier = ByValue<IconInfo, IconTier, IconTier::Minor, IconTier::Max>;

// Where the next tier begins.
struct IconTierThresholds {
  // A threshold is named after the tier that ends there, not the one that begins: a value of 1.49
  // or more is no longer Minor. Max has no threshold, as it takes all that is left.
  float MinorThresholdMultiplier = 1.49f;
  float MediumThresholdMultiplier = 2;
  float MajorThresholdMultiplier = 3;

  // The sign counts, unlike in GetSpeedIcon: with these defaults, anything below zero is Minor.
  IconTier TierOf(float value) const;
  void Describe(Fields& fields);
};

template <class Behavior>
struct TieredIconDataOf : IconDataOf<Behavior> {
  IconsByTier Icons;
  // Held by the record, so the data can set other limits for one kind of behaviour without
  // touching the rest.
  IconTierThresholds Thresholds;

  // Never null, since TierOf returns only the four tiers that Icons covers. A percentage of 2.5 is
  // past 2 but below 3 and so gets the Major icon.
  const IconInfo* GetIconInfo(const Behavior& behavior) const override {
    return Icons.Find(Thresholds.TierOf(behavior.GetPercentage()));
  }
  void Describe(Fields& fields) override {
    Icons.Describe(fields, "MinorIcon", "MediumIcon", "MajorIcon", "MaxIcon");
    Thresholds.Describe(fields);
  }
};

struct BehaviorDotIconData : TieredIconDataOf<BehaviorEffectDurationDotData> {};
struct BehaviorStunIconData : TieredIconDataOf<BehaviorEffectDurationStunData> {};

// By the multiplier, like all damage.
struct BehaviorDamageHpIconData : TieredIconDataOf<BehaviorDamageHpBasedData> {
  IconInfo SelfSacrificeIcon;  // for a creature that hurts itself

  const IconInfo* GetIconInfo(const BehaviorDamageHpBasedData& damage) const override;
  void Describe(Fields& fields) override;
};

// Four looks for each way of getting past a defence. A sure critical hit counts first, then the first one that holds.
struct DamageIcons {
  // The sets share the thresholds below, so a flag changes which set is used but not the tier.
  IconsByTier DefenceBypass;
  IconsByTier DodgeBypass;
  IconsByTier AutoCrit;
  IconsByTier TinyThresholdBypass;
  // For damage without any of the four flags. An owner must describe this set itself, next to its
  // call of Describe, or the icons stay at their defaults.
  IconsByTier Default;
  IconTierThresholds Thresholds;

  const IconInfo* Find(const BehaviorDamageBasicData& damage) const;
  // But for the default icons, whose names differ.
  void Describe(Fields& fields);
};

// Only for BehaviorDamageBasicData itself. Find also takes BehaviorDamageMetabolizeData, but the
// exact match in IconDataOf keeps that for its own record.
struct BehaviorDamageBasicIconData : IconDataOf<BehaviorDamageBasicData> {
  DamageIcons Icons;

  const IconInfo* GetIconInfo(const BehaviorDamageBasicData& damage) const override {
    return Icons.Find(damage);
  }
  void Describe(Fields& fields) override;
};

// Chooses by the same rules as basic damage; what differs is the class it matches and the names of
// the default icons.
struct BehaviorDamageMetabolizeIconData : IconDataOf<BehaviorDamageMetabolizeData> {
  DamageIcons Icons;

  const IconInfo* GetIconInfo(const BehaviorDamageMetabolizeData& damage) const override {
    return Icons.Find(damage);
  }
  void Describe(Fields& fields) override;
};

// --- A look for each attribute or effect

struct BehaviorBuffDebuffIconData : IconDataOf<BehaviorEffectDurationBuffDebuffData> {
  // Which of a pair is shown depends on the sign of the change alone.
  IconInfo AttackBuffIconInfo, AttackDebuffIconInfo;
  IconInfo MinorSpeedBuffIconInfo, MediumSpeedBuffIconInfo, MajorSpeedBuffIconInfo;
  IconInfo MinorSpeedDebuffIconInfo, MediumSpeedDebuffIconInfo, MajorSpeedDebuffIconInfo;
  IconInfo CritChanceBuffIconInfo, CritChanceDebuffIconInfo;
  IconInfo ArmorBuffIconInfo, ArmorDebuffIconInfo;
  IconInfo HealBuffIconInfo, HealDebuffIconInfo;
  float ThresholdMultiplier = 0.5f;  // a change of speed by just this much looks medium

  const IconInfo* GetIconInfo(const BehaviorEffectDurationBuffDebuffData& change) const override;
  void Describe(Fields& fields) override;

 private:
  // Expects the percentage with its sign, which it needs to tell buffs from debuffs before it
  // compares the size.
  const IconInfo* GetSpeedIcon(float percentage) const;
};

struct BehaviorResistanceBuffDebuffIconData : IconDataOf<BehaviorEffectDurationResistanceBuffDebuffData> {
  using Icons =
      ByValue<IconInfo, AfflictionResistance, AfflictionResistance::All, AfflictionResistance::Daze>;

  Icons Buffs;
  Icons Debuffs;

  const IconInfo* GetIconInfo(const BehaviorEffectDurationResistanceBuffDebuffData& change) const override {
    // Zero goes to Buffs. A change of -0.2 to Stun takes the Stun icon of Debuffs.
    return (change.Percentage < 0 ? Debuffs : Buffs).Find(change.AffectedResistance);
  }
  void Describe(Fields& fields) override;
};

struct BehaviorCleanseIconData : IconDataOf<BehaviorEffectInstantCleansedData> {
  // The range ends at DebuffHeal, so it has ten places, 0 to 9. Daze has the number 10 and gets
  // null from Find.
  ByValue<IconInfo, CleansingEffect, CleansingEffect::All, CleansingEffect::DebuffHeal> Icons;

  const IconInfo* GetIconInfo(const BehaviorEffectInstantCleansedData& cleansing) const override {
    return Icons.Find(cleansing.CleanseEffect);
  }
  void Describe(Fields& fields) override;
};

struct BehaviorNullifyIconData : IconDataOf<BehaviorEffectInstantNullifyData> {
  // Nine places, 0 to 8. CheatDeath comes after BuffHeal with the number 9 and so has no icon
  // here.
  ByValue<IconInfo, NullifyingEffect, NullifyingEffect::All, NullifyingEffect::BuffHeal> Icons;

  const IconInfo* GetIconInfo(const BehaviorEffectInstantNullifyData& nullifying) const override {
    return Icons.Find(nullifying.NullifyEffect);
  }
  void Describe(Fields& fields) override;
};

// All immunities.
struct BehaviorImmuneIconData : IndividualBehaviorIconData {
  // A new immunity needs a member here, a line in Describe and an entry in the table of
  // FindIconInfo, which is what links a class to its icon.
  IconInfo AllDebuffIcon;
  IconInfo DamageReductionIcon;
  IconInfo DoTIcon;
  IconInfo SpeedReductionIcon;
  IconInfo StunIcon;
  IconInfo SwapPreventionIcon;
  IconInfo VulnerabilityIcon;
  IconInfo HealDebuffIcon;

  // The pointer turns into true when an icon was found, so matching and drawing can't disagree.
  // This record serves several classes, which is why it doesn't build on IconDataOf.
  bool FindMatchBehavior(const BehaviorData& behavior) const override { return FindIconInfo(behavior); }
  const IconInfo* FindIconInfo(const BehaviorData& behavior) const override;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
