// How exactly the device knows where it is, for reports of what happens on the map.
#pragma once
#include "analytics/hub/properties.h"

namespace Zal {

void AddLocationAccuracy(Properties& report);

}  // namespace Zal
