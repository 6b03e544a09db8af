#include "engine/painter/smooth_edges.h"

#include "engine/painter/triangle_rows.h"

namespace Engine {

namespace {

constexpr int FINE = 2;  // so many places in a pixel, in either direction, are looked at

// What the triangles of a tile touch.
Drawing::PixelArea AreaOf(const Drawing::Scenery& scenery, const Rows& rows) {
  Vector2 low{1e6f, 1e6f}, high{-1e6f, -1e6f};
  for (const uint32_t first : scenery.Tiles[rows.Tile]) {
    for (const SeenCorner* corner = &scenery.Corners[first]; corner < &scenery.Corners[first] + 3; corner++) {
      low = {std::min(low.X, corner->X), std::min(low.Y, corner->Y)};
      high = {std::max(high.X, corner->X), std::max(high.Y, corner->Y)};
    }
  }
  const auto whole = [](float place) { return int(Clamp(place, -1e6f, 1e6f)); };
  return scenery.Area.CommonWith(rows.Area).CommonWith(
      {whole(low.X) - 1, whole(low.Y) - 1, whole(high.X) + 2, whole(high.Y) + 2});
}

// The mean of a pixel's places, each part of which is already as faint as the place is covered.
Pixel MeanOf(Picture& fine, int x, int y) {
  constexpr uint32_t PARTS = 0xFF00FF;
  uint32_t even = 0, odd = 0;
  for (int row = y * FINE; row < (y + 1) * FINE; row++) {
    for (const uint32_t *place = fine.Pixels(row) + x * FINE, *end = place + FINE; place < end; place++) {
      even += *place & PARTS;
      odd += *place >> 8 & PARTS;
    }
  }
  return (even / (FINE * FINE) & PARTS) | (odd / (FINE * FINE) & PARTS) << 8;
}

}  // namespace

void DrawSmoothly(const Drawing::Scenery& scenery, const Rows& rows) {
  const Drawing::PixelArea area = AreaOf(scenery, rows);
  if (area.Left >= area.Right || area.Top >= area.Bottom) return;
  const int width = area.Right - area.Left, height = area.Bottom - area.Top;
  Picture fine(width * FINE, height * FINE);
  std::vector<float> nearness(size_t(width) * height * FINE * FINE);
  const Drawing::PixelArea whole{0, 0, width * FINE, height * FINE};
  const Rows places{fine, rows.Tile, whole, nearness};
  TriangleRows triangles(whole, places);
  DoOnPixels([&] {
    for (const uint32_t first : scenery.Tiles[rows.Tile]) {
      SeenCorner corners[3];
      std::copy_n(&scenery.Corners[first], 3, corners);
      for (SeenCorner& corner : corners) {
        corner.X = (corner.X - float(area.Left)) * FINE;
        corner.Y = (corner.Y - float(area.Top)) * FINE;
      }
      triangles.Draw(corners);
    }
  });
  for (int y = 0; y < height; y++) {
    uint32_t* const row = rows.Target.Pixels(area.Top + y) + area.Left;
    for (int x = 0; x < width; x++) {
      const Pixel mean = MeanOf(fine, x, y);
      const uint32_t covered = mean >> 24, isSolid = row[x] & 0xFF000000u;
      if (covered > 0) row[x] = (Mix(row[x], 0, covered + (covered >> 7)) + mean) | isSolid;
    }
  }
}

}  // namespace Engine
