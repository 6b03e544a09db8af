// A picture in memory: its name, its size and, when it was really loaded, its pixels. Shared by all that show
// it.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/object.h"

namespace Engine {

class Texture : public Object {
 public:
  Texture() = default;
  Texture(std::string name, int width, int height) : Name(std::move(name)), Width(width), Height(height) {}

  std::string Name;
  int Width = 0, Height = 0;
  // Red, green, blue, alpha, a byte each; rows from the top. Empty when only the facts are known.
  std::vector<uint8_t> Pixels;
};

}  // namespace Engine
