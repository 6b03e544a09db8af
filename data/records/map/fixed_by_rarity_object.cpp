/*
 * Pairs a rarity with a value for the authored data.
 */
#include "data/records/map/fixed_by_rarity_object.h"

namespace Zal {

void FixedByRarityObject::Describe(Fields& fields) {
  fields("ra", Rarity);
  fields("value", Value);
}

}  // namespace Zal
