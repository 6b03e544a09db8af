// Takes the player of a scenario somewhere. Who moves the device of this machine says how (app/main.cpp).
#pragma once
#include <functional>

#include "map/geo/orv_lat_lng.h"

namespace Zal {

struct Feet {
  std::function<void(const OrvLatLng& place)> GoTo;  // at once
};

}  // namespace Zal
