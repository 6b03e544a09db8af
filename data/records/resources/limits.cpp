/*
 * Pairs the three limits of a resource with their data keys.
 */
#include "data/records/resources/limits.h"

namespace Zal {

void Limits::Describe(Fields& fields) {
  fields("gmp", GamePlay);
  fields("vis", Visual);
  fields("inv", Inventory);
}

}  // namespace Zal
