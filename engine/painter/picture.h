// A picture in memory that shapes are drawn on.
#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/math/vector.h"

namespace Engine {

// Red, green, blue and alpha, a byte each; rows from the top.
class Picture {
 public:
  Picture(int width, int height, Colour background);

  int Width() const { return _width; }
  int Height() const { return _height; }
  const uint8_t* Row(int y) const { return &_pixels[size_t(y) * _width * 4]; }
  Colour At(int x, int y) const;

  // Lays a colour over a pixel; coverage is the share of the pixel that it takes.
  void Blend(int x, int y, const Colour& colour, float coverage);

 private:
  int _width, _height;
  std::vector<uint8_t> _pixels;
};

// Colours multiplied part by part, as tints are.
inline Colour Times(const Colour& one, const Colour& other) {
  return {one.R * other.R, one.G * other.G, one.B * other.B, one.A * other.A};
}

// Throws FileError when the file can't be written.
void SavePng(const Picture& picture, const std::string& path);

// A rectangle on the screen, turned and scaled as it may be: one corner and the way along two sides.
struct Frame {
  Vector2 Corner;  // lower left
  Vector2 Right, Up;
  Vector2 Size;  // in its own units
};

// Fills a rectangle with round corners. The colour may differ from place to place, given as fractions from
// the lower left corner.
class Shapes {
 public:
  explicit Shapes(Picture& picture) : _picture(picture) {}

  // Nothing is drawn outside.
  Rectangle Clip{-1e6f, -1e6f, 2e6f, 2e6f};

  void Fill(const Frame& frame, float radius, const Colour& colour);
  void Fill(const Frame& frame, float radius, const std::function<Colour(float, float)>& colourAt);
  void Outline(const Frame& frame, float radius, float thickness, const Colour& colour);

 private:
  void Draw(const Frame& frame, float radius, float thickness,
            const std::function<Colour(float, float)>& colourAt);
  Picture& _picture;
};

}  // namespace Engine
