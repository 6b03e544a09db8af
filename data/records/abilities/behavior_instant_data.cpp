/*
 * Names the values of the two enumerations, reads the effects of cleansing and nullifying, and
 * decides which behaviours may share a line of text.
 */
#include "data/records/abilities/behavior_instant_data.h"

namespace Zal {

// The parameter only selects the overload. The names follow the order of the enumeration, so both
// must change together.
EnumerationNames NamesOf(CleansingEffect) {
  static constexpr auto NAMES =
      NumberedNames("All", "DamageOverTime", "DebuffAttack", "DebuffCrit", "DebuffSpeed", "Lockdown",
                    "SwapPrevention", "Vulnerable", "DebuffArmor", "DebuffHeal", "Daze");
  return NAMES;
}

EnumerationNames NamesOf(NullifyingEffect) {
  static constexpr auto NAMES = NumberedNames("All", "Cloak", "Dodge", "BuffAttack", "BuffCrit", "BuffSpeed",
                                              "BuffArmor", "Taunt", "BuffHeal", "CheatDeath");
  return NAMES;
}

void BehaviorEffectInstantCleansedData::Describe(Fields& fields) {
  // The key in the data is this short one, not the member's name.
  fields("ce", CleanseEffect);
  BehaviorEffectInstantData::Describe(fields);
}

void BehaviorEffectInstantNullifyData::Describe(Fields& fields) {
  fields("ne", NullifyEffect);
  BehaviorEffectInstantData::Describe(fields);
}

bool BehaviorEffectInstantCleansedData::CanGroupDescriptionWith(const BehaviorData& other) const {
  // The class alone counts, not the effect: removing DebuffSpeed and removing Lockdown can share a
  // line.
  return dynamic_cast<const BehaviorEffectInstantCleansedData*>(&other);
}

bool BehaviorEffectInstantNullifyData::CanGroupDescriptionWith(const BehaviorData& other) const {
  return dynamic_cast<const BehaviorEffectInstantNullifyData*>(&other);
}

}  // namespace Zal
