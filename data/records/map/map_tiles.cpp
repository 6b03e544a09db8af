/*
 * Projects a position onto a flat map of the world and counts which tile it falls into; at zoom z
 * the map is 2^z tiles wide.
 */
#include "data/records/map/map_tiles.h"

#include <algorithm>
#include <cmath>

#include "base/values/numbers.h"

namespace Zal {

Engine::Vector2 MercatorProject(double latitude, double longitude) {
  constexpr float PI = 3.1415927f;
  const auto angle = static_cast<float>(latitude * PI / 180.0);
  // At the poles the sine would reach 1 or -1, where the logarithm below is infinite.
  const float sine = std::clamp(std::sin(angle), -0.9999f, 0.9999f);
  const auto x = static_cast<float>((longitude / 360.0 + 0.5) * 256.0);
  const float y = (std::log((1 + sine) / (1 - sine)) / (-4 * PI) + 0.5f) * 256;
  return {x, y};
}

MapTile MapTile::At(double latitude, double longitude, int32_t zoom) {
  const Engine::Vector2 position = MercatorProject(latitude, longitude);
  const float tiles = std::ldexp(1.0f, zoom);
  const auto count = [tiles](float coordinate) {
    return Orvex::ToInteger<int32_t>(std::floor(coordinate * tiles * 0.00390625f));
  };
  // East of the last tile comes the first one again.
  const int32_t columns = std::max(1, Orvex::ToInteger<int32_t>(tiles));
  // The remainder keeps the sign: with 4 columns, 4 becomes 0, while -1 stays -1 and needs 4 added
  // to become 3.
  const int32_t column = count(position.X) % columns;
  return {column < 0 ? column + columns : column, count(position.Y), zoom};
}

int32_t MapTile::ZoomForSize(int32_t metres) {
  constexpr int32_t EQUATOR = 40'075'016;
  // A larger size would make the quotient below 0, which has no finite logarithm.
  if (metres <= 0 || metres > EQUATOR) return 0;
  return Orvex::ToInteger<int32_t>(std::log2(static_cast<float>(EQUATOR / metres)));
}

}  // namespace Zal
