#include "data/records/resources/resource_cost.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/resource_type_data.h"

namespace Zal {

void ResourceCost::Describe(Fields& fields) {
  fields("rt", ResourceData);
  fields("a", Amount);
}

int64_t IResourceCost::GetMissingAmount(int32_t level) const {
  const Ptr<ResourceTypeData> resource = GetResourceTypeData();
  return GetValue(level) - (resource ? RunningGame::Current().ResourceAmount(resource->TypeId) : 0);
}

int32_t ResourceCost::GetValue(int32_t level) const { return Amount ? Amount->GetValue(level) : 0; }

bool ResourceCost::IsValid(const std::string& errorPrefix) const {
  const bool hasResource = bool(ResourceData.GetNoWarning());
  if (!hasResource) LogWrapper::LogError(errorPrefix + " ResourceCost: ResourceData is null.");
  return hasResource;
}

}  // namespace Zal
