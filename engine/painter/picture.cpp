#include "engine/painter/picture.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {
uint8_t ToByte(float part) { return static_cast<uint8_t>(std::lround(Clamp01(part) * 255)); }
}  // namespace

Picture::Picture(int width, int height, Colour background)
    : _width(width), _height(height), _pixels(size_t(width) * height * 4) {
  const uint8_t pixel[] = {ToByte(background.R), ToByte(background.G), ToByte(background.B),
                           ToByte(background.A)};
  for (size_t i = 0; i < _pixels.size(); i++) _pixels[i] = pixel[i % 4];
}

Colour Picture::At(int x, int y) const {
  const uint8_t* pixel = Row(y) + x * 4;
  return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f};
}

void Picture::Blend(int x, int y, const Colour& colour, float coverage) {
  if (x < 0 || y < 0 || x >= _width || y >= _height) return;
  const float share = Clamp01(colour.A) * Clamp01(coverage);
  if (share <= 0) return;
  uint8_t* pixel = &_pixels[(size_t(y) * _width + x) * 4];
  const float parts[] = {colour.R, colour.G, colour.B, 1};
  for (int i = 0; i < 4; i++) pixel[i] = ToByte(pixel[i] / 255.0f * (1 - share) + Clamp01(parts[i]) * share);
}

// --- Shapes

void Shapes::Fill(const Frame& frame, float radius, const Colour& colour) {
  Draw(frame, radius, 0, [&](float, float) { return colour; });
}
void Shapes::Fill(const Frame& frame, float radius, const std::function<Colour(float, float)>& colourAt) {
  Draw(frame, radius, 0, colourAt);
}
void Shapes::Outline(const Frame& frame, float radius, float thickness, const Colour& colour) {
  Draw(frame, radius, thickness, [&](float, float) { return colour; });
}

void Shapes::Draw(const Frame& frame, float radius, float thickness,
                  const std::function<Colour(float, float)>& colourAt) {
  const float determinant = frame.Right.X * frame.Up.Y - frame.Right.Y * frame.Up.X;
  if (std::abs(determinant) < 1e-9f || frame.Size.X <= 0 || frame.Size.Y <= 0) return;
  const float scale = std::sqrt(std::abs(determinant));
  radius = std::min({radius, frame.Size.X / 2, frame.Size.Y / 2});

  const Vector2 side = frame.Right * frame.Size.X, rise = frame.Up * frame.Size.Y;
  const auto [left, right] = std::minmax({0.0f, side.X, rise.X, side.X + rise.X});
  const auto [bottom, top] = std::minmax({0.0f, side.Y, rise.Y, side.Y + rise.Y});
  const float height = static_cast<float>(_picture.Height());
  const int firstX = std::max(0, int(std::max(frame.Corner.X + left, Clip.Left())));
  const int lastX =
      std::min<int>(_picture.Width(), int(std::ceil(std::min(frame.Corner.X + right, Clip.Right()))));
  const int firstY = std::max(0, int(height - std::min(frame.Corner.Y + top, Clip.Top())));
  const int lastY = std::min<int>(_picture.Height(),
                                  int(std::ceil(height - std::max(frame.Corner.Y + bottom, Clip.Bottom()))));
  for (int y = firstY; y < lastY; y++) {
    for (int x = firstX; x < lastX; x++) {
      const Vector2 way = Vector2{x + 0.5f, height - y - 0.5f} - frame.Corner;
      const Vector2 local{(way.X * frame.Up.Y - way.Y * frame.Up.X) / determinant,
                          (way.Y * frame.Right.X - way.X * frame.Right.Y) / determinant};
      // The distance to the edge, below zero inside.
      const float acrossX = std::abs(local.X - frame.Size.X / 2) - frame.Size.X / 2 + radius;
      const float acrossY = std::abs(local.Y - frame.Size.Y / 2) - frame.Size.Y / 2 + radius;
      float distance = std::hypot(std::max(acrossX, 0.0f), std::max(acrossY, 0.0f)) +
                       std::min(std::max(acrossX, acrossY), 0.0f) - radius;
      if (thickness > 0) distance = std::max(distance, -distance - thickness);
      const float coverage = Clamp01(0.5f - distance * scale);
      if (coverage > 0) {
        _picture.Blend(x, y, colourAt(local.X / frame.Size.X, local.Y / frame.Size.Y), coverage);
      }
    }
  }
}

}  // namespace Engine
