#include "map/world/location_manager.h"

#include "map/world/radar_manager.h"

namespace Zal {

void LocationManager::InitOrigin(const OrvLatLng& origin) {
  _origin = _currentMapLatLngPosition = _currentPlayerLatLng = origin;
  _currentMapVectPosition = {};
}

void LocationManager::SetCurrentPlayerPos(Engine::Vector3 position) {
  _currentPlayerVectPosition = position;
  if (RadarManager::IsValid() && RadarManager::Instance().HasMapService())
    _currentPlayerLatLng = RadarManager::Instance().MapService().FromVector3ToLatLng(position);
}

}  // namespace Zal
