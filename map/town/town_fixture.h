// For tests that need a place of the town.
#pragma once

#include "engine/core/contains.h"
#include "map/geo/geoloc_utils.h"
#include "map/town/town_places.h"

namespace Zal {

// The places of one neighbourhood that have the type.
inline std::vector<TownPlace> PlacesOfType(const std::string& type) {
  auto places = PlacesOfTown(GeolocUtils::ParentId(GeolocUtils::PointId(48.1, 11.5), 13));
  std::erase_if(places, [&](const TownPlace& place) { return !Engine::Contains(place.Types, type); });
  return places;
}

}  // namespace Zal
