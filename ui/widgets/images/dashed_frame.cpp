#include "ui/widgets/images/dashed_frame.h"

#include <algorithm>
#include <cmath>

namespace Zal {

using Engine::Vector2;

namespace {

constexpr float CORNER = 20, STROKE = 30, THICKNESS = 7;

}  // namespace

void DashedFrame::OnLateFrame() {
  Vertices.clear(), Triangles.clear();
  const Engine::Rectangle area = Rect().LocalRectangle();
  const float inset = THICKNESS / 2, right = area.X + area.Width - inset, top = area.Y + area.Height - inset;
  const float left = area.X + inset, bottom = area.Y + inset;
  for (const float y : {bottom, top}) AddStrokes({left + CORNER, y}, {right - CORNER, y});
  for (const float x : {left, right}) AddStrokes({x, bottom + CORNER}, {x, top - CORNER});
}

void DashedFrame::AddStrokes(Vector2 from, Vector2 to) {
  const Vector2 way = to - from;
  const float length = std::abs(way.X) + std::abs(way.Y);  // it is level or upright
  const int count = std::max(static_cast<int>(length / (2 * STROKE) + 0.5f), 1);
  const Vector2 along = way / length * (STROKE / 2),
                across{along.Y * THICKNESS / STROKE, along.X * THICKNESS / STROKE};
  for (int i = 0; i < count; i++) {
    const Vector2 middle = from + way * ((static_cast<float>(i) + 0.5f) / static_cast<float>(count));
    const auto start = static_cast<int32_t>(Vertices.size());
    for (const Vector2 corner :
         {middle - along - across, middle + along - across, middle + along + across, middle - along + across})
      Vertices.push_back({{corner.X, corner.Y, 0}, Colour});
    Triangles.insert(Triangles.end(), {start, start + 1, start + 2, start, start + 2, start + 3});
  }
}

}  // namespace Zal
