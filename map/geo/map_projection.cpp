#include "map/geo/map_projection.h"

#include <algorithm>
#include <numbers>

namespace Zal {

namespace {

constexpr double DEGREE = std::numbers::pi / 180;
constexpr double EARTH_RADIUS = 6'378'137;
constexpr double FARTHEST_NORTH = 85.05;  // where the web's map ends

double ToNorth(double latitude) {
  return std::asinh(std::tan(std::clamp(latitude, -FARTHEST_NORTH, FARTHEST_NORTH) * DEGREE));
}

}  // namespace

MapProjection::MapProjection(const OrvLatLng& origin)
    : _origin(origin), _north(ToNorth(origin.Lat)), _metresPerRadian(EARTH_RADIUS / std::cosh(_north)) {}

Engine::Vector3 MapProjection::ToScene(const OrvLatLng& place) const {
  // Around the earth by the shorter way.
  const double east = std::remainder(place.Lng - _origin.Lng, 360) * DEGREE;
  return {static_cast<float>(east * _metresPerRadian), 0,
          static_cast<float>((ToNorth(place.Lat) - _north) * _metresPerRadian)};
}

OrvLatLng MapProjection::ToPlace(Engine::Vector3 position) const {
  const double north = _north + position.Z / _metresPerRadian;
  const double east = _origin.Lng + position.X / _metresPerRadian / DEGREE;
  return {std::atan(std::sinh(north)) / DEGREE,
          east >= -180 && east < 180 ? east : std::remainder(east, 360)};
}

}  // namespace Zal
