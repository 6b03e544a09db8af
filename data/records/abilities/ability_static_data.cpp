/*
 * Answers questions about an ability by walking its behaviours in the order in which they act.
 * Most questions go through FindBehavior, which resolves the links, passes over missing behaviours
 * and those of another kind, and stops at the first that meets the test; the found pointer then
 * serves as the yes or no. Questions about the number of targets lead on to BehaviorData, where a
 * row or column counts only in a started brawl, so their answers can change during a game and are
 * worked out anew on each call.
 */
#include "data/records/abilities/ability_static_data.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/framework/record_check.h"
#include "data/records/abilities/behavior_duration_data.h"
#include "data/records/abilities/behavior_hp_data.h"
#include "data/records/abilities/behavior_instant_data.h"

namespace Zal {

// The names stand in the order of the enumerators, here and in the two functions below, so a new
// enumerator needs its name at the same place.
EnumerationNames NamesOf(ActionPriority) {
  static constexpr auto NAMES = NumberedNames("n", "f", "l");
  return NAMES;
}

EnumerationNames NamesOf(TypeAbility) {
  static constexpr auto NAMES = NumberedNames("a", "b", "db", "d");
  return NAMES;
}

EnumerationNames NamesOf(TargetsOverrideType) {
  static constexpr auto NAMES = NumberedNames("n", "s", "u");
  return NAMES;
}

void BehaviorItem::Describe(Fields& fields) {
  fields("b", Behavior);
  fields("t", TargetsOverride);
  fields("s", IsShownOnAbilityIcon);
  fields("op", OverrideIconPriority);
  fields("ig", IgnoreInIconGenerator);
}

void AbilityStaticData::Describe(Fields& fields) {
  fields("n", Name);
  fields("dn", DebugName);
  fields("d", Description);
  fields("sd", ShortDescription);
  fields("i", Icon);
  fields("owgi", OverrideWithCustomIcon);
  fields("cod", CooldownOnDeploy);
  fields("cu", ChargeUp);
  fields("c", Cooldown);
  fields("pri", Priority);
  fields("bl", BehaviorList);
  fields("uc", UseCutscene);
  fields("ta", TypeAbility);
}

Ptr<AbilityStaticData> AbilityStaticData::GetDefault() {
  // The caller still gets a record after the assertion: one with the field defaults, thus without
  // behaviours and of type Defence.
  LogWrapper::LogAssertion("Default unimplemented for AbilityStaticData. Let's do it");
  return New<AbilityStaticData>();
}

AssetIdentifier AbilityStaticData::GetAbilityIcon() const {
  return Icon.GetOr({"creatureabilitycard", "Img_Fallback_Ability.png"});
}

namespace {

using TargetGroup = BehaviorData::TargetGroupType;

// The first existing behaviour that passes a test given a T& for its kind, or none.
template <class T = BehaviorData, class Test>
const BehaviorItem* FindBehavior(const std::vector<BehaviorItem>& items, Test test) {
  for (const BehaviorItem& item : items) {
    // A missing behaviour and one of another kind both end up null here, so the test never sees
    // either.
    const Ptr<T> behavior = item.Behavior.GetNoWarning().As<T>();
    // The result points into the ability's own vector and holds only while that list isn't
    // changed. Stopping at the first hit also matters to tests that keep a state between items.
    if (behavior && test(*behavior, item)) return &item;
  }
  return nullptr;
}

// Enemy, Contextual and Everyone pass.
bool IsAimedAtOthers(const BehaviorData& behavior) {
  return behavior.TargetGroup != TargetGroup::Self && behavior.TargetGroup != TargetGroup::Ally;
}

}  // namespace

// A marked item wins even if its behaviour doesn't exist, as the link isn't resolved for it, so
// callers must check the link themselves. Without a mark, the first behaviour aimed at Enemy, Ally
// or Everyone is taken: a Self buff followed by an Enemy hit gives the hit. If there are just Self
// and Contextual ones, the first item stands in.
const BehaviorItem* AbilityStaticData::GetShownOnAbilityIconBehavior() const {
  const auto marked = std::ranges::find(BehaviorList, true, &BehaviorItem::IsShownOnAbilityIcon);
  if (marked != BehaviorList.end()) return &*marked;
  const auto* const aimed = FindBehavior(BehaviorList, [](const BehaviorData& behavior, const BehaviorItem&) {
    return behavior.TargetGroup == TargetGroup::Enemy || behavior.TargetGroup == TargetGroup::Ally ||
           behavior.TargetGroup == TargetGroup::Everyone;
  });
  // front() needs a list with items, so an empty one returns the null that the search gave.
  return aimed || BehaviorList.empty() ? aimed : &BehaviorList.front();
}

// One such hit is enough. Heals have the same flag but are of another kind, so they don't count.
bool AbilityStaticData::IsBypassTinyThreshold() const {
  return FindBehavior<BehaviorDamageBasicData>(BehaviorList, [](const auto& damage, const BehaviorItem&) {
    return IsAimedAtOthers(damage) && damage.IsTinyTresholdBypass;
  });
}

bool AbilityStaticData::ShouldDisplayPreciseIconForAbility() const {
  return FindBehavior<BehaviorDamageBasicData>(BehaviorList, [](const auto& damage, const BehaviorItem&) {
    return IsAimedAtOthers(damage) && damage.DodgeBypass;
  });
}

// Looks at the first item alone: if its behaviour is missing, the answer is no, and the second
// isn't asked.
bool AbilityStaticData::FirstBehaviorIsEffectThatTargetSelf() const {
  if (BehaviorList.empty()) return false;
  const Ptr<BehaviorData> first = BehaviorList.front().Behavior.GetNoWarning();
  return first && first->TargetGroup == TargetGroup::Self &&
         (first.As<BehaviorEffectInstantData>() || first.As<BehaviorEffectDurationData>());
}

bool AbilityStaticData::IsAoe() const {
  return FindBehavior(BehaviorList, [](const BehaviorData& behavior, const BehaviorItem& item) {
    // A behaviour that uses saved targets is skipped, because its own TargetCount says nothing
    // about them. The one that saved them is tested in its own turn.
    return item.TargetsOverride != TargetsOverrideType::UseSavedTargets && behavior.IsAOE();
  });
}

bool AbilityStaticData::HasDamage() const {
  return FindBehavior<BehaviorDamageData>(BehaviorList,
                                          [](const auto&, const BehaviorItem&) { return true; });
}

bool AbilityStaticData::IsSingleTargetDamage() const {
  bool isSingle = false;
  // The test accepts whatever damage comes first, so the walk ends there and isSingle carries the
  // answer out. Later damage has no say, and without damage it stays false.
  FindBehavior<BehaviorDamageData>(BehaviorList, [&](const auto& damage, const BehaviorItem&) {
    isSingle = !damage.IsTargetingRowOrColumn() && damage.TargetCount == 1;
    return true;
  });
  return isSingle;
}

// Two targets are enough for a yes. An effect that saves 3 targets, followed by damage with a
// TargetCount of 1 that uses them, gives yes, since 3 > 1.
bool AbilityStaticData::IsDamageAllOpponents() const {
  int32_t savedCount = 0;
  return FindBehavior(BehaviorList, [&](const BehaviorData& behavior, const BehaviorItem& item) {
    // This must come before the damage check, as behaviours without damage can save targets too.
    // The latest save counts, and damage that uses saved targets before any save sees 0.
    if (item.TargetsOverride == TargetsOverrideType::SaveTargets) savedCount = behavior.GetTargetCount();
    // The kind is tested here and not by FindBehavior's type argument, which would hide the other
    // behaviours and the targets they save.
    if (!dynamic_cast<const BehaviorDamageData*>(&behavior)) return false;
    const bool usesSaved = item.TargetsOverride == TargetsOverrideType::UseSavedTargets;
    return usesSaved ? savedCount > 1 : behavior.IsAOE();
  });
}

bool AbilityStaticData::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " AbilityStaticData: ");
  // The loop goes on after a null, so each item gets its check; an empty list gets none.
  for (const BehaviorItem& item : BehaviorList) {
    checker.Check(bool(item.Behavior.GetNoWarning()), "Behavior is null.");
  }
  return checker.IsValid();
}

}  // namespace Zal
