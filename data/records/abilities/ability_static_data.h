// What a creature does with its turn: the behaviours that make the ability up, its timing, its texts and its
// icon. The server resolves battles; the client shows abilities and aims its cameras by the questions
// answered here.
#pragma once
#include "data/records/record.h"

namespace Zal {

// Whether an ability acts before or after the other actions of the turn.
enum class ActionPriority { None, ActFirst, ActLast };
EnumerationNames NamesOf(ActionPriority);

enum class TypeAbility { Attack, Buff, Debuff, Defence };
EnumerationNames NamesOf(TypeAbility);

// Whether a behaviour's targets are kept for later behaviours, or the kept ones are used.
enum class TargetsOverrideType { None, SaveTargets, UseSavedTargets };
EnumerationNames NamesOf(TargetsOverrideType);

struct BehaviorItem : Record {
  DataLink<BehaviorData> Behavior;
  TargetsOverrideType TargetsOverride = TargetsOverrideType::None;
  bool IsShownOnAbilityIcon = false;
  int32_t OverrideIconPriority = -1;  // 0 is the highest; -1 overrides nothing
  bool IgnoreInIconGenerator = false;

  void Describe(Fields& fields) override;
};

struct AbilityStaticData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_ABILITIES";

  std::string Name;  // localisation keys, but for the developer's name
  std::string DebugName;
  std::string Description;
  std::string ShortDescription;
  ImageLink Icon;
  bool OverrideWithCustomIcon = true;  // show Icon instead of a generated one
  int32_t CooldownOnDeploy = 0;        // in turns
  int32_t ChargeUp = 0;
  int32_t Cooldown = 0;
  ActionPriority Priority = ActionPriority::None;
  std::vector<BehaviorItem> BehaviorList;  // in the order in which they act
  bool UseCutscene = true;
  Zal::TypeAbility TypeAbility = Zal::TypeAbility::Defence;

  static Ptr<AbilityStaticData> GetDefault();

  AssetIdentifier GetAbilityIcon() const;
  bool ShouldAutoGenerateAbilityIcon() const { return !OverrideWithCustomIcon || !Icon.IsValid(); }
  // The behaviour whose targets the icon shows; none for an ability without behaviours.
  const BehaviorItem* GetShownOnAbilityIconBehavior() const;

  // Behaviours that don't exist count for nothing here.
  bool IsBypassTinyThreshold() const;
  bool ShouldDisplayPreciseIconForAbility() const;
  bool FirstBehaviorIsEffectThatTargetSelf() const;
  bool IsAoe() const;
  bool HasDamage() const;
  bool IsSingleTargetDamage() const;
  bool IsDamageAllOpponents() const;

  // All its behaviours exist.
  bool IsValid(const std::string& errorPrefix) const;

  void Describe(Fields& fields) override;
};
using AbilityStaticDataWrapper = AuthoredObjectWrapper<AbilityStaticData>;

}  // namespace Zal
