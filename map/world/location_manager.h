// Where on earth the map lies, and where on it the player stands. Main thread only.
#pragma once
#include "core/singleton/singleton.h"
#include "engine/math/vector.h"
#include "map/geo/orv_lat_lng.h"

namespace Zal {

class LocationManager : public Singleton<LocationManager> {
 public:
  // The place in the middle of the scene. The first of these takes it for the player's place on earth, too.
  void InitOrigin(const OrvLatLng& origin);
  void InitOrigin(double latitude, double longitude) { _origin = {latitude, longitude}; }
  // The place around which the map was loaded.
  void InitCurrentVectPosition(Engine::Vector3 position) { _currentMapVectPosition = position; }
  void InitCurrentLatLngPosition(const OrvLatLng& place) { _currentMapLatLngPosition = place; }
  // Where the player stands in the scene. His place on earth follows once there is a map.
  void SetCurrentPlayerPos(Engine::Vector3 position);

  const OrvLatLng& Origin() const { return _origin; }
  Engine::Vector3 CurrentMapPostion() const { return _currentMapVectPosition; }
  const OrvLatLng& CurrentMapLatLngPosition() const { return _currentMapLatLngPosition; }
  Engine::Vector3 CurrentPlayerVectPosition() const { return _currentPlayerVectPosition; }
  const OrvLatLng& CurrentPlayerLatLng() const { return _currentPlayerLatLng; }

 private:
  OrvLatLng _origin, _currentMapLatLngPosition, _currentPlayerLatLng;
  Engine::Vector3 _currentMapVectPosition, _currentPlayerVectPosition;
};

}  // namespace Zal
