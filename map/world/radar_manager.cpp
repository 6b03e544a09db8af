#include "map/world/radar_manager.h"

#include "map/world/location_manager.h"

namespace Zal {

const OrvLatLng& RadarManager::GetCurrentPlayerLatLng() const {
  return LocationManager::Instance().CurrentPlayerLatLng();
}

void RadarManager::InitCurrentPosition(Engine::Vector3 position) {
  LocationManager& locations = LocationManager::Instance();
  locations.InitCurrentVectPosition(position);
  locations.InitCurrentLatLngPosition(MapService().FromVector3ToLatLng(position));
}

}  // namespace Zal
