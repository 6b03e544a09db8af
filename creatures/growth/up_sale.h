// What growing creatures costs, beside what everything costs (ui/popups/generic/up_sale.h).
#pragma once
#include "ui/popups/generic/up_sale.h"

namespace Zal {

// 1 to 3, from minor to major; 0 for what is no catalyst.
int32_t RankOfCatalyst(const ResourceTypeData& resource);

}  // namespace Zal
