// A picture in memory.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/math/vector.h"

namespace Engine {

class Picture {
 public:
  Picture(int width, int height) : _width(width), _height(height), _pixels(size_t(width) * height) {}

  int Width() const { return _width; }
  int Height() const { return _height; }
  // Red, green, blue and alpha, a byte each; rows from the top.
  const uint8_t* Row(int y) const { return reinterpret_cast<const uint8_t*>(&_pixels[size_t(y) * _width]); }
  uint32_t* Pixels(int y) { return &_pixels[size_t(y) * _width]; }
  Colour At(int x, int y) const;

 private:
  int _width, _height;
  std::vector<uint32_t> _pixels;
};

// Throws FileError when the file can't be written: DiskFull when there is no room. Any thread.
void SavePng(const Picture& picture, const std::string& path);

}  // namespace Engine
