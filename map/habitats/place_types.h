// What lives at a place follows from its types. To those that the provider knows, the game adds some of its own: plain
// terrain, which changes every month, and the day of the week, unless the data excludes one of the types.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "map/geo/orv_lat_lng.h"

namespace Zal::PlaceTypes {

using Types = std::vector<std::string>;

// Adds both, and the biomes that the list lacks.
Types Extend(Types types, const std::optional<Types>& biomes, const OrvLatLng& place);
// These replace an earlier type of the same kind.
Types ExtendWithGeneric(Types types, const std::string& prefix, const OrvLatLng& place);
Types ExtendWithDay(Types types);

}  // namespace Zal::PlaceTypes
