/*
 * Looks up an amount or a range by a creature's rarity, going through the list in order so that
 * the first matching entry wins.
 */
#include "data/records/map/amounts_by_rarity.h"

#include "data/records/creatures/rarity_static_data.h"

namespace Zal {

void FixedByRarity::AmountByRarity::Describe(Fields& fields) {
  fields("rarity", Rarity);
  fields("value", Value);
}

void FixedByRarity::Describe(Fields& fields) { fields("fbrl", FixedByRarityList); }

void RangeByRarity::RangeAmountByRarity::Describe(Fields& fields) {
  fields("rarity", Rarity);
  fields("range", Value);
}

void RangeByRarity::Describe(Fields& fields) { fields("rbrl", RangeByRarityList); }

int32_t FixedByRarity::GetValue(int32_t rarityOrderingPriority) const {
  for (const AmountByRarity& amount : FixedByRarityList) {
    const Ptr<RarityStaticData> rarity = amount.Rarity.GetNoWarning();
    // An entry whose link leads nowhere is skipped.
    if (rarity && rarity->OrderingPriority == rarityOrderingPriority) return amount.Value;
  }
  return 0;
}

Range RangeByRarity::Find(const Ptr<RarityStaticData>& rarity) const {
  for (const RangeAmountByRarity& amount : RangeByRarityList) {
    // The test for null matters: without it, a null rarity would match an entry whose own link
    // leads nowhere, and take its range.
    if (rarity && amount.Rarity.GetNoWarning() == rarity) return amount.Value;
  }
  return {};
}

}  // namespace Zal
