#include "creatures/growth/up_sale.h"

#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Zal {

int32_t RankOfCatalyst(const ResourceTypeData& resource) {
  switch (SorvelResourceType(resource.TypeId)) {
    case SorvelResourceType::Catalyst_Major:
      return 3;
    case SorvelResourceType::Catalyst:
      return 2;
    case SorvelResourceType::Catalyst_Minor:
      return 1;
    default:
      return 0;
  }
}

}  // namespace Zal
