// A picture in memory: its name, its size and, when it was really loaded, its pixels. Shared by all that show
// it.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "engine/core/ptr.h"

namespace Engine {

class Texture : public Object {
 public:
  Texture() = default;
  Texture(std::string name, int width, int height) : Name(std::move(name)), Width(width), Height(height) {}

  std::string Name;
  int Width = 0, Height = 0;
  // Red, green, blue, alpha, a byte each; rows from the top. Empty when only the facts are known.
  std::vector<uint8_t> Pixels;
  uint32_t Version = 0;  // rises when they change
  // The same at half the size, and so on, for where it is shown small. Without them, fine lines flicker there.
  Ptr<Texture> Half;
  // Once the pixels are final.
  void MakeHalves();
};

}  // namespace Engine
