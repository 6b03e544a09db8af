// How reports call the resource in which something is paid.
#pragma once
#include "analytics/hub/properties.h"
#include "data/records/resources/resource_cost.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Zal {

// "na" for what costs nothing.
inline std::string NameOfResource(const Ptr<IResourceCost>& cost) {
  const auto resource = cost ? cost->GetResourceTypeData() : nullptr;
  for (const Engine::EnumerationName& name : NamesOf(SorvelResourceType()))
    if (resource && name.Number == int64_t(resource->TypeId)) return std::string(name.Name);
  return NOT_AVAILABLE;
}

}  // namespace Zal
