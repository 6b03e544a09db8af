// Entries by which developers change how much they have of some resources: of one that they choose, or of all at once.
#pragma once
#include <vector>

#include "data/records/resources/resource_type_data.h"
#include "devtools/framework/debug_menu.h"

namespace Zal {

struct NamedResource {
  std::string Name;
  Ptr<ResourceTypeData> Resource;
};

// The menu keeps which one is chosen; the first one until then. The buttons add and take these amounts.
void ListResources(DebugMenu& menu, std::string& chosenName, const std::vector<NamedResource>& resources,
                   const std::vector<int64_t>& steps);

}  // namespace Zal
