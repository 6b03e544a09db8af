// Draws triangles row by row: in each pixel, the nearest one is seen.
#pragma once
#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/painter/pixels.h"
#include "engine/painter/surface_rows.h"

namespace Engine {

class TriangleRows {
 public:
  TriangleRows(const Drawing::PixelArea& area, const Rows& rows)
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
  // A value that changes evenly over a triangle, given at a corner.
  struct Slope {
    float Start, Right, Down;
    float At(Vector2 way) const { return Start + Right * way.X + Down * way.Y; }
  };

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

}  // namespace Engine
