/*
 * Reads a price that depends on rarity, and logs the caller's message when the resource to pay
 * with isn't found.
 */
#include "data/records/map/rarity_costs.h"

#include "core/logging/log_wrapper.h"
#include "data/records/resources/resource_type_data.h"

namespace Zal {

void RarityCost::Describe(Fields& fields) {
  fields("rt", ResourceData);
  fields("a", Amount);
}

bool RarityCost::HasResource(const std::string& errorMessage) const {
  if (GetResourceTypeData()) return true;
  LogWrapper::LogError(errorMessage);
  return false;
}

}  // namespace Zal
