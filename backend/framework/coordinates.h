// Coordinates as clients send them: as texts, which are kept as they came and can be anything.
#pragma once
#include <optional>
#include <string>

#include "map/geo/orv_lat_lng.h"

namespace Backend {

// None for what is no place on earth.
std::optional<Zal::OrvLatLng> ParsePlace(const std::string& latitude, const std::string& longitude);

}  // namespace Backend
