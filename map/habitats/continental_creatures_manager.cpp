#include "map/habitats/continental_creatures_manager.h"

#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "map/geo/geoloc_utils.h"
#include "map/habitats/polygon_continent_provider.h"
#include "map/world/location_manager.h"

namespace Zal {

Continent ContinentalCreaturesManager::GetPlayerContinent() {
  const OrvLatLng origin = LocationManager::Instance().Origin();
  const double distance =
      GeolocUtils::Distance(_lastOrigin.Lat, _lastOrigin.Lng, origin.Lat, origin.Lng, 'K');
  if (!(distance >= MIN_DISTANCE_TO_UPDATE_CONTINENT_IN_KM)) return _cachedContinent;
  _lastOrigin = origin;
  _cachedContinent =
      PolygonContinentProvider::GetContinent(static_cast<float>(origin.Lat), static_cast<float>(origin.Lng));
  return _cachedContinent;
}

Ptr<ContinentSettings> ContinentalCreaturesManager::GetContinentSettings() {
  if (RunningGame::Current().IsSwitchedOff("continental_creatures")) return nullptr;
  return DataManager::Instance().Data.ContinentSettings.Get();
}

}  // namespace Zal
