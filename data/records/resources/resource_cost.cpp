#include "data/records/resources/resource_cost.h"

#include "data/records/resources/quantity.h"

namespace Zal {

void ResourceCost::Describe(Fields& fields) {
  fields("rt", ResourceData);
  fields("a", Amount);
}

}  // namespace Zal
