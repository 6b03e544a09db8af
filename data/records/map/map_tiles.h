// The square tiles into which maps on the web are cut. Every device must find the same tile for a position,
// so the precision of each step is fixed.
#pragma once
#include <cstdint>

#include "engine/math/vector.h"

namespace Zal {

struct MapTile {
  int32_t X = 0;  // from west to east
  int32_t Y = 0;  // from north to south
  int32_t Zoom = 0;

  // In degrees.
  static MapTile At(double latitude, double longitude, int32_t zoom);
  // The zoom at which a tile at the equator is about as wide, in metres.
  static int32_t ZoomForSize(int32_t metres);
};

// The position on a map of the whole world that is 256 units wide.
Engine::Vector2 MercatorProject(double latitude, double longitude);

}  // namespace Zal
