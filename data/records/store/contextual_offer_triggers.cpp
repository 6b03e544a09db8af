/*
 * Binds the conditions for showing an offer to short keys and gives the operators and states their
 * names. The base class describes the conditions on the player; the lab and shop triggers describe
 * their own fields and then call it, so both sets of keys end up in one record. A key added to the
 * base must therefore differ from those of both triggers.
 */
#include "data/records/store/contextual_offer_triggers.h"

namespace Zal {

EnumerationNames NamesOf(ConditionOperator) {
  static constexpr auto NAMES = NumberedNames("NotUsed", "EqualTo", "GreaterThan", "LessThan");
  return NAMES;
}

EnumerationNames NamesOf(TernaryState) {
  static constexpr auto NAMES = NumberedNames("NotUsed", "True", "False");
  return NAMES;
}

void ContextualOfferTriggerData::Describe(Fields& fields) {
  fields("ipu", IsPayingUser);
  fields("pl", PlayerLevel);
  fields("plo", PlayerLevelOperator);
  fields("dslp", DaysSinceLastPurchase);
  fields("dslpo", DaysSinceLastPurchaseOperator);
  fields("dsll", DaysSinceLastLogin);
  fields("dsllo", DaysSinceLastLoginOperator);
  fields("pts", PlayerTotalSpend);
  fields("ptso", PlayerTotalSpendOperator);
  fields("rt", ResourceType);
  fields("rv", ResourceValue);
  fields("ro", ResourceOperator);
}

void CreatureLabTriggerData::Describe(Fields& fields) {
  fields("cr", CreatureRarity);
  fields("cb", CreatureBlacklist);
  fields("cw", CreatureWhitelist);
  fields("cs", CreatureState);
  fields("cl", CreatureLevel);
  fields("clo", CreatureLevelOperator);
  fields("cu", CreatureUnlockable);
  fields("ep", EvolvePerformed);
  fields("fp", FusePerformed);
  // Without this call the lab trigger would lose its conditions on level, spending and resources.
  ContextualOfferTriggerData::Describe(fields);
}

void ShopTriggerData::Describe(Fields& fields) {
  fields("lipp", LastInspectedProductPrice);
  fields("po", PriceOperator);
  ContextualOfferTriggerData::Describe(fields);
}

}  // namespace Zal
