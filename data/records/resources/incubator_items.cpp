/*
 * Pairs the fields of incubator items with their data keys. A derived item names its own fields,
 * then calls its base's Describe; without that call the inherited ones would be left out. The key
 * "r" means Reward in currency items but Rarity in generator items.
 */
#include "data/records/resources/incubator_items.h"

namespace Zal {

void CurrencyItemBase::Describe(Fields& fields) { fields("r", Reward); }

void CurrencyItemProbability::Describe(Fields& fields) {
  fields("p", Probability);
  fields("a", Amount);
  CurrencyItemBase::Describe(fields);
}

void ByLevelCurrencyItem::Describe(Fields& fields) {
  fields("a", Amount);
  CurrencyItemBase::Describe(fields);
}

void GeneratorItemBase::Describe(Fields& fields) {
  fields("minv", MinCreatureVariance);
  fields("maxv", MaxCreatureVariance);
  fields("rlw", CreatureList);
  fields("r", Rarity);
}

void ByLevelGeneratorItem::Describe(Fields& fields) {
  fields("q", Quantity);
  fields("ex", Extension);
  fields("exp", ExtensionProbability);
  GeneratorItemBase::Describe(fields);
}

void GeneratorItem::Describe(Fields& fields) {
  fields("min", MinAmount);
  fields("ex", ExtensionAmount);
  fields("exp", ExtensionProbability);
  GeneratorItemBase::Describe(fields);
}

}  // namespace Zal
