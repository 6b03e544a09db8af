// Draws the surfaces of a scenery in a tile of a picture: in each pixel, the nearest one is seen.
#pragma once
#include <vector>

#include "engine/painter/drawing.h"
#include "engine/painter/picture.h"

namespace Engine {

struct Rows {
  Picture& Target;
  size_t Tile;
  Drawing::PixelArea Area;  // what is drawn of the tile
  // For each pixel of the tile, how near the nearest surface there is: 1 divided by its distance.
  std::vector<float>& Nearness;

  float* NearnessOf(int y) const { return &Nearness[size_t(y - Area.Top) * Target.Width()]; }
};

void Draw(const Drawing::Scenery& scenery, const Rows& rows);

}  // namespace Engine
