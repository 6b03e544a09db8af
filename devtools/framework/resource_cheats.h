// Developers change what they have of some resources, all of it in one request.
#pragma once
#include <vector>

#include "data/records/resources/resource_type_data.h"

namespace Zal {

struct ResourceChange {
  Engine::Ptr<ResourceTypeData> Resource;
  int64_t More = 0;  // below 0: so much less, and never more than there is
};
void ChangeResources(const std::vector<ResourceChange>& changes);

int64_t HeldOf(const ResourceTypeData& resource);

}  // namespace Zal
