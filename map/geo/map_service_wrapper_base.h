// What everything on the map needs of whatever draws it: where a place on earth lies in the scene, and back. In
// the scene, X leads to the east, Z to the north, and lengths are metres.
#pragma once
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "map/geo/orv_lat_lng.h"

namespace Zal {

class MapServiceWrapperBase : public Engine::Component {
 public:
  virtual Engine::Vector3 FromLatLngToVector3(double latitude, double longitude) const = 0;
  virtual OrvLatLng FromVector3ToLatLng(Engine::Vector3 position) const = 0;
  // The place that lies in the middle of the scene, from then on.
  virtual void SetOrigin(const OrvLatLng& origin) = 0;
  virtual void SetVisible(bool /*visible*/) {}

  Engine::Vector3 FromLatLngToVector3(const OrvLatLng& place) const {
    return FromLatLngToVector3(place.Lat, place.Lng);
  }
};

}  // namespace Zal
