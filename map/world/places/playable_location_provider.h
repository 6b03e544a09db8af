// Asks for the places around a point, from one of two services. Which one, the server decides: it may switch off or disable
// the usual one at any time. Main thread only.
#pragma once
#include "map/geo/orv_lat_lng.h"
#include "map/world/places/playable_location_wrapper.h"

namespace Zal {

// The places of each large map cell, by its id.
using PlacesOfCells = std::vector<std::pair<uint64_t, Engine::Ptr<PlayableLocationCollectionWrapper>>>;

class PlayableLocationProvider {
 public:
  // The map's cells are larger with it, too.
  static bool UseMapbox();
  // Nothing when the service didn't answer.
  static Engine::Task<std::optional<PlacesOfCells>> RequestPlayableLocationsAround(OrvLatLng position);
  // Both services are asked for everything again.
  static void ForgetPlaces();
};

}  // namespace Zal
