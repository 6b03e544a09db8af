#include "engine/painter/surface_rows.h"

#include "engine/painter/smooth_edges.h"
#include "engine/painter/triangle_rows.h"

namespace Engine {

void Draw(const Drawing::Scenery& scenery, const Rows& rows) {
  if (scenery.Edges == Drawing::Edges::Smooth) return DrawSmoothly(scenery, rows);
  for (int y = rows.Area.Top; y < rows.Area.Bottom; y++)
    std::fill(rows.NearnessOf(y) + rows.Area.Left, rows.NearnessOf(y) + rows.Area.Right, 0);
  TriangleRows triangles(scenery.Area, rows);
  DoOnPixels([&] {
    for (const uint32_t corner : scenery.Tiles[rows.Tile]) triangles.Draw(&scenery.Corners[corner]);
  });
}

}  // namespace Engine
