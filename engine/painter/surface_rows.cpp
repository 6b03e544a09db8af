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
        _top(std::max(area.Top, rows.Top)),
        _bottom(std::max(std::min(area.Bottom, rows.Bottom), _top)) {}

  void Draw(const SeenCorner* corners) {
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
    for (int y = top; y < bottom; y++) {
      float left = 1e9f, right = -1e9f;
      for (const auto& [from, to] : {std::pair(&a, &b), {&b, &c}, {&c, &a}})
        Cross(*from, *to, y + 0.5f, left, right);
      const int first = FirstCentre(left, _area.Left, _area.Right),
                last = FirstCentre(right, _area.Left, _area.Right);
      if (first >= last) continue;
      isSolid ? DrawSolid(y, first, last) : DrawThin(y, first, last);
    }
  }

 private:
  // The first pixel whose middle lies at or behind a place, from one pixel to another.
  static int FirstCentre(float place, int from, int to) {
    const float first = Clamp(place - 0.5f, float(from), float(to));
    const int whole = int(first);
    return whole + (first > float(whole));
  }
  // Widens the part of a row that lies within the triangle by where an edge crosses it.
  static void Cross(const SeenCorner& from, const SeenCorner& to, float y, float& left, float& right) {
    if ((from.Y <= y) == (to.Y <= y)) return;
    const float x = from.X + (to.X - from.X) * (y - from.Y) / (to.Y - from.Y);
    left = std::min(left, x), right = std::max(right, x);
  }

  Vector2 WayTo(int x, int y) const { return Vector2{x + 0.5f, y + 0.5f} - _corner; }

  // The colours along a row, in fractions of whole numbers, with room for what rounding adds.
  struct Shades {
    static constexpr float UNIT = 65536, MOST = 253 * UNIT;
    uint32_t Red, Green, Blue, RedStep, GreenStep, BlueStep;

    uint32_t Next() {
      const uint32_t pixel = Red >> 16 | (Green >> 8 & 0xFF00u) | (Blue & 0xFF0000u) | 0xFF000000u;
      Red += RedStep, Green += GreenStep, Blue += BlueStep;
      return pixel;
    }
  };
  Shades ShadesFrom(Vector2 way) const {
    const auto start = [way](const Slope& slope) {
      return uint32_t(Clamp01(slope.At(way)) * Shades::MOST + Shades::UNIT);
    };
    const auto step = [](const Slope& slope) {
      return uint32_t(int32_t(Clamp(slope.Right, -1, 1) * Shades::MOST));
    };
    return {start(_red), start(_green), start(_blue), step(_red), step(_green), step(_blue)};
  }

  // Both loops are without a branch and without sums of fractions, so that several pixels are drawn at once.
  void DrawSolid(int y, int first, int last) {
    const Vector2 way = WayTo(first, y);
    Shades shades = ShadesFrom(way);
    const float nearness = _nearness.At(way), nearnessStep = _nearness.Right;
    uint32_t* __restrict row = _rows.Target.Pixels(y) + first;
    float* __restrict nearest = _rows.NearnessOf(y) + first;
    for (int i = 0; i < last - first; i++) {
      const float here = nearness + nearnessStep * float(i), before = nearest[i];
      const uint32_t pixel = shades.Next(), isNearer = here > before ? ~0u : 0;
      nearest[i] = here > before ? here : before;
      row[i] = (pixel & isNearer) | (row[i] & ~isNearer);
    }
  }

  // What can be seen through hides nothing behind it.
  void DrawThin(int y, int first, int last) {
    const Vector2 way = WayTo(first, y);
    Shades shades = ShadesFrom(way);
    const float nearness = _nearness.At(way), nearnessStep = _nearness.Right;
    const float alpha = _alpha.At(way) * 256, alphaStep = _alpha.Right * 256;
    uint32_t* __restrict row = _rows.Target.Pixels(y) + first;
    const float* __restrict nearest = _rows.NearnessOf(y) + first;
    for (int i = 0; i < last - first; i++) {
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
};

}  // namespace

void Draw(const Drawing::Scenery& scenery, const Rows& rows) {
  std::fill(rows.Nearness.begin(), rows.Nearness.end(), 0);
  SurfaceRows surfaces(scenery.Area, rows);
  for (const uint32_t corner : scenery.Bands[rows.Top / Drawing::BAND])
    surfaces.Draw(&scenery.Corners[corner]);
}

}  // namespace Engine
