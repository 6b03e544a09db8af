#include "engine/painter/surface_rows.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/painter/pixels.h"

namespace Engine {

namespace {

// A value that changes evenly over a triangle, given at a corner.
struct Slope {
  float Start, Right, Down;
  float At(Vector2 way) const { return Start + Right * way.X + Down * way.Y; }
};

class SurfaceRows {
 public:
  SurfaceRows(const Drawing::PixelArea& area, const Rows& rows)
      : _area(area),
        _rows(rows),
        _top(std::max(area.Top, rows.Area.Top)),
        _bottom(std::max(std::min(area.Bottom, rows.Area.Bottom), _top)) {}

  [[gnu::always_inline]] void Draw(const SeenCorner* corners) {
    const auto& [a, b, c] = std::tie(corners[0], corners[1], corners[2]);
    const int top = FirstCentre(std::min({a.Y, b.Y, c.Y}), _top, _bottom),
              bottom = FirstCentre(std::max({a.Y, b.Y, c.Y}), _top, _bottom);
    if (top >= bottom) return;
    const float doubleArea = (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y);
    if (std::abs(doubleArea) < 1e-6f) return;
    // On a sliver, the colour would run out of its range between two pixels.
    const bool isSliver = std::abs(doubleArea) < 1;
    const auto slope = [&](float atA, float atB, float atC) {
      if (isSliver) return Slope{atA, 0, 0};
      const float right = ((atB - atA) * (c.Y - a.Y) - (atC - atA) * (b.Y - a.Y)) / doubleArea;
      const float down = ((atC - atA) * (b.X - a.X) - (atB - atA) * (c.X - a.X)) / doubleArea;
      return Slope{atA, right, down};
    };
    _corner = {a.X, a.Y};
    _nearness = slope(a.Nearness, b.Nearness, c.Nearness);
    _red = slope(a.Shade.R, b.Shade.R, c.Shade.R);
    _green = slope(a.Shade.G, b.Shade.G, c.Shade.G);
    _blue = slope(a.Shade.B, b.Shade.B, c.Shade.B);
    _alpha = slope(a.Shade.A, b.Shade.A, c.Shade.A);
    const bool isSolid = std::min({a.Shade.A, b.Shade.A, c.Shade.A}) >= 1;
    _redStep = StepOf(_red);
    _greenStep = StepOf(_green);
    _blueStep = StepOf(_blue);
    const Edge edges[] = {Edge(a, b), Edge(b, c), Edge(c, a)};
    for (int y = top; y < bottom; y++) {
      float left = 1e9f, right = -1e9f;
      for (const Edge& edge : edges) edge.Cross(y + 0.5f, left, right);
      const int first = FirstCentre(left, _area.Left, _area.Right),
                last = FirstCentre(right, _area.Left, _area.Right);
      // It begins where it would without tiles, so that nobody sees their edges.
      const int from = std::max(_rows.Area.Left - first, 0), to = std::min(last, _rows.Area.Right) - first;
      if (from < to) {
        if (isSolid) {
          DrawSolid(y, first, from, to);
        } else {
          DrawThin(y, first, from, to);
        }
      }
    }
  }

 private:
  // The first pixel whose middle lies at or behind a place, from one pixel to another.
  static int FirstCentre(float place, int from, int to) {
    const float first = Clamp(place - 0.5f, float(from), float(to));
    const int whole = int(first);
    return whole + (first > float(whole));
  }
  // Between two corners.
  struct Edge {
    float X, Y, End, Right, Down;
    Edge(const SeenCorner& from, const SeenCorner& to)
        : X(from.X), Y(from.Y), End(to.Y), Right(to.X - from.X), Down(to.Y - from.Y) {}

    // Widens the part of a row that lies within the triangle by where the edge crosses it.
    void Cross(float y, float& left, float& right) const {
      if ((Y <= y) == (End <= y)) return;
      const float x = X + Right * (y - Y) / Down;
      left = std::min(left, x);
      right = std::max(right, x);
    }
  };

  Vector2 WayTo(int x, int y) const { return Vector2{x + 0.5f, y + 0.5f} - _corner; }

  // The colours along a row, in fractions of whole numbers, with room for what rounding adds.
  struct Shades {
    static constexpr float UNIT = 65536, MOST = 253 * UNIT;
    uint32_t Red, Green, Blue, RedStep, GreenStep, BlueStep;

    uint32_t Next() {
      const uint32_t pixel = Red >> 16 | (Green >> 8 & 0xFF00u) | (Blue & 0xFF0000u) | 0xFF000000u;
      Red += RedStep;
      Green += GreenStep;
      Blue += BlueStep;
      return pixel;
    }
  };
  [[gnu::always_inline]] Shades ShadesFrom(Vector2 way, int skipped) const {
    const auto start = [way, skipped](const Slope& slope, uint32_t step) {
      return uint32_t(Clamp01(slope.At(way)) * Shades::MOST + Shades::UNIT) + step * uint32_t(skipped);
    };
    return {start(_red, _redStep),
            start(_green, _greenStep),
            start(_blue, _blueStep),
            _redStep,
            _greenStep,
            _blueStep};
  }
  static uint32_t StepOf(const Slope& slope) {
    return uint32_t(int32_t(Clamp(slope.Right, -1, 1) * Shades::MOST));
  }

  // Both loops are without a branch and without sums of fractions, so that several pixels are drawn at once.
  [[gnu::always_inline]] void DrawSolid(int y, int first, int from, int to) {
    const Vector2 way = WayTo(first, y);
    Shades shades = ShadesFrom(way, from);
    const float nearness = _nearness.At(way), nearnessStep = _nearness.Right;
    uint32_t* __restrict row = _rows.Target.Pixels(y) + first;
    float* __restrict nearest = _rows.NearnessOf(y) + first;
    for (int i = from; i < to; i++) {
      const float here = nearness + nearnessStep * float(i), before = nearest[i];
      const uint32_t pixel = shades.Next(), isNearer = here > before ? ~0u : 0;
      nearest[i] = here > before ? here : before;
      row[i] = (pixel & isNearer) | (row[i] & ~isNearer);
    }
  }

  // What can be seen through hides nothing behind it.
  [[gnu::always_inline]] void DrawThin(int y, int first, int from, int to) {
    const Vector2 way = WayTo(first, y);
    Shades shades = ShadesFrom(way, from);
    const float nearness = _nearness.At(way), nearnessStep = _nearness.Right;
    const float alpha = _alpha.At(way) * 256, alphaStep = _alpha.Right * 256;
    uint32_t* __restrict row = _rows.Target.Pixels(y) + first;
    const float* __restrict nearest = _rows.NearnessOf(y) + first;
    for (int i = from; i < to; i++) {
      const uint32_t isNearer = nearness + nearnessStep * float(i) > nearest[i] ? ~0u : 0;
      const auto share = static_cast<uint32_t>(int32_t(Clamp(alpha + alphaStep * float(i), 0, 256)));
      row[i] = Mix(row[i], shades.Next(), share & isNearer);
    }
  }

  const Drawing::PixelArea& _area;
  const Rows& _rows;
  const int _top, _bottom;
  Vector2 _corner;
  Slope _nearness{}, _red{}, _green{}, _blue{}, _alpha{};
  uint32_t _redStep = 0, _greenStep = 0, _blueStep = 0;
};

// --- Smooth edges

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

void DrawSmoothly(const Drawing::Scenery& scenery, const Rows& rows) {
  const Drawing::PixelArea area = AreaOf(scenery, rows);
  if (area.Left >= area.Right || area.Top >= area.Bottom) return;
  const int width = area.Right - area.Left, height = area.Bottom - area.Top;
  Picture fine(width * FINE, height * FINE);
  std::vector<float> nearness(size_t(width) * height * FINE * FINE);
  const Drawing::PixelArea whole{0, 0, width * FINE, height * FINE};
  const Rows places{fine, rows.Tile, whole, nearness};
  SurfaceRows surfaces(whole, places);
  DoOnPixels([&] {
    for (const uint32_t first : scenery.Tiles[rows.Tile]) {
      SeenCorner corners[3];
      std::copy_n(&scenery.Corners[first], 3, corners);
      for (SeenCorner& corner : corners) {
        corner.X = (corner.X - float(area.Left)) * FINE;
        corner.Y = (corner.Y - float(area.Top)) * FINE;
      }
      surfaces.Draw(corners);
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

}  // namespace

void Draw(const Drawing::Scenery& scenery, const Rows& rows) {
  if (scenery.Edges == Drawing::Edges::Smooth) return DrawSmoothly(scenery, rows);
  for (int y = rows.Area.Top; y < rows.Area.Bottom; y++)
    std::fill(rows.NearnessOf(y) + rows.Area.Left, rows.NearnessOf(y) + rows.Area.Right, 0);
  SurfaceRows surfaces(scenery.Area, rows);
  DoOnPixels([&] {
    for (const uint32_t corner : scenery.Tiles[rows.Tile]) surfaces.Draw(&scenery.Corners[corner]);
  });
}

}  // namespace Engine
