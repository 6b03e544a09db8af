// Knows on which continent the player is, and which creatures live on some continents only. Main thread only.
#pragma once
#include "core/singleton/singleton.h"
#include "data/records/map/continent.h"
#include "map/geo/orv_lat_lng.h"

namespace Zal {

class ContinentalCreaturesManager : public Singleton<ContinentalCreaturesManager> {
 public:
  static constexpr double MIN_DISTANCE_TO_UPDATE_CONTINENT_IN_KM = 1;

  // Of the map's origin.
  Continent GetPlayerContinent();
  // None while the server has switched continental creatures off.
  static Ptr<ContinentSettings> GetContinentSettings();

 private:
  OrvLatLng _lastOrigin{45.5, -73.55};
  Continent _cachedContinent = Continent::NorthAmerica;
};

}  // namespace Zal
