#include "data/records/resources/resource_cost.h"

#include "core/logging/log_wrapper.h"
#include "data/records/resources/quantity.h"

namespace Zal {

void ResourceCost::Describe(Fields& fields) {
  fields("rt", ResourceData);
  fields("a", Amount);
}

bool ResourceCost::IsValid(const std::string& errorPrefix) const {
  const bool hasResource = bool(ResourceData.GetNoWarning());
  if (!hasResource) LogWrapper::LogError(errorPrefix + " ResourceCost: ResourceData is null.");
  return hasResource;
}

}  // namespace Zal
