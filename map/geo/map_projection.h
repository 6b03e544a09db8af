// Lays the ground around a place flat, in metres to the east and to the north of it. The shapes on it are those
// of web maps, so that their tiles stay squares.
#pragma once
#include "engine/math/vector.h"
#include "map/geo/orv_lat_lng.h"

namespace Zal {

class MapProjection {
 public:
  MapProjection() : MapProjection({0, 0}) {}
  explicit MapProjection(const OrvLatLng& origin);

  const OrvLatLng& Origin() const { return _origin; }
  // X to the east, Z to the north.
  Engine::Vector3 ToScene(const OrvLatLng& place) const;
  OrvLatLng ToPlace(Engine::Vector3 position) const;

 private:
  OrvLatLng _origin;
  double _north = 0;            // of the origin, in radians on the web's map
  double _metresPerRadian = 0;  // at the origin
};

}  // namespace Zal
