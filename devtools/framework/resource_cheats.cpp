#include "devtools/framework/resource_cheats.h"

#include <algorithm>

#include "commands/creatures/resource_transformation.h"
#include "devtools/framework/cheat.h"
#include "session/player/resource_manager.h"

namespace Zal {

int64_t HeldOf(const ResourceTypeData& resource) {
  return ResourceManager::Instance().GetCurrencyAmount(resource.TypeId);
}

void ChangeResources(const std::vector<ResourceChange>& changes) {
  ResourceTransformation_Request request;
  for (const auto& [resource, wanted] : changes) {
    const int64_t more = std::max(wanted, -HeldOf(*resource));
    if (more == 0) continue;
    TypeAmount& change = (more > 0 ? request.IncreasedResources : request.DecreasedResources).emplace_back();
    change.ResourceType = resource->TypeId;
    change.ResourceAmount = std::abs(more);
  }
  if (!request.IncreasedResources.empty() || !request.DecreasedResources.empty()) SendCheat(request).Forget();
}

}  // namespace Zal
