/*
 * Decides which of an item's abilities counts and answers questions about that one. The general
 * questions go through the virtual GetAbility, so threshold and revenge items need no versions of
 * their own. A threshold item can be asked in two ways: by actual health, or by a display state
 * for which no numbers are needed. Both ways keep the base ability where the override isn't due,
 * but they treat an empty override differently.
 */
#include "data/records/abilities/ability_item.h"

#include "data/records/abilities/ability_static_data.h"

namespace Zal {

EnumerationNames NamesOf(ThresholdAbilityItem::ThresholdHealthCondition) {
  // The names stand in the order of the enumerators, Higher and then Lower, and must be kept in
  // step with them.
  static constexpr auto NAMES = NumberedNames("higher", "lower");
  return NAMES;
}

void AbilityItem::Describe(Fields& fields) {
  fields("ai", Ability);
  fields("at", AnimationTiming);
  fields("rst", ReactionStartTime);
}

void ThresholdAbilityItem::Describe(Fields& fields) {
  fields("hltc", ThresholdCondition);
  fields("hltv", ThresholdValue);
  fields("otai", OverrideThresholdAbility);
  // The base adds the fields that all items share. Without this call the base ability's link would
  // not be described.
  AbilityItem::Describe(fields);
}

void RevengeAbilityItem::Describe(Fields& fields) {
  fields("rai", RevengeAbility);
  AbilityItem::Describe(fields);
}

bool AbilityItem::IsBypassTinyThreshold(ThresholdDisplay threshold, RevengeDisplay revenge) const {
  // An empty or dangling link gives null, which counts as no.
  const Ptr<AbilityStaticData> ability = GetAbility(threshold, revenge).GetNoWarning();
  return ability && ability->IsBypassTinyThreshold();
}

bool AbilityItem::IsDamageAllOpponents(ThresholdDisplay threshold, RevengeDisplay revenge) const {
  const Ptr<AbilityStaticData> ability = GetAbility(threshold, revenge).GetNoWarning();
  return ability && ability->IsDamageAllOpponents();
}

bool AbilityItem::ShouldShowBypassAlertMiniIcon(bool isTeamMode, ThresholdDisplay threshold,
                                                RevengeDisplay revenge) const {
  const bool bypasses = IsBypassTinyThreshold(threshold, revenge);
  const bool hitsAll = IsDamageAllOpponents(threshold, revenge);
  // An ability that both bypasses and hits all shows the icon outside team mode but not in it. One
  // that only hits all behaves the same way, and one that only bypasses shows it in both.
  return isTeamMode ? bypasses && !hitsAll : bypasses || hitsAll;
}

float ThresholdAbilityItem::GetThresholdValue() const {
  // 33 and 66 are rounded names for thirds. At 331 of 1000 health the ratio of 0.331 is above 0.33
  // but below a third, so Lower holds. Other values are plain percentages: 75 gives 0.75, and the
  // default of 0 gives 0.
  switch (ThresholdValue) {
    case ThresholdHealthValue::ThirtyThree:
      return 1.0f / 3;
    case ThresholdHealthValue::SixtySix:
      return 2.0f / 3;
    default:
      return static_cast<float>(ThresholdValue) / 100;
  }
}

Ptr<AbilityStaticData> ThresholdAbilityItem::GetAbilityForHp(int32_t hp, int32_t hpMax) const {
  // Both casts come before the division, as whole numbers would give 0 for anything below full
  // health. With 0 of 0 the ratio is not a number, both comparisons fail and the base ability is
  // returned.
  const float ratio = static_cast<float>(hp) / static_cast<float>(hpMax);
  const bool isHigher = ThresholdCondition == ThresholdHealthCondition::Higher;
  const bool holds = isHigher ? ratio >= GetThresholdValue() : ratio < GetThresholdValue();
  if (holds) {
    // An override that can't be found falls back on the base ability, even though the condition
    // holds.
    if (Ptr<AbilityStaticData> overriding = OverrideThresholdAbility.GetNoWarning()) return overriding;
  }
  return Ability.GetNoWarning();
}

const DataLink<AbilityStaticData>& ThresholdAbilityItem::GetAbility(ThresholdDisplay threshold,
                                                                    RevengeDisplay) const {
  const bool isHigher = ThresholdCondition == ThresholdHealthCondition::Higher;
  // Threatened means below the threshold, where Higher doesn't hold and Lower does. The override
  // is returned unchecked, so it may be an empty link.
  if (threshold == ThresholdDisplay::Threatened) return isHigher ? Ability : OverrideThresholdAbility;
  // Secure and Full are treated alike, as at or above the threshold. Here Higher holds, but its
  // override must resolve to an ability to be chosen. The reference returned is to a member, so it
  // lasts as long as the item.
  return isHigher && OverrideThresholdAbility.GetNoWarning() ? OverrideThresholdAbility : Ability;
}

}  // namespace Zal
