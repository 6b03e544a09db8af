#include "engine/rendering/texture.h"

#include <algorithm>

namespace Engine {

// What can't be seen has no say in the colour.
void Texture::MakeHalves() {
  constexpr int SMALLEST = 16;
  Half = nullptr;
  if (std::min(Width, Height) < 2 * SMALLEST || Pixels.size() < size_t(Width) * Height * 4) return;
  const auto half = New<Texture>(Name, Width / 2, Height / 2);
  half->Pixels.resize(size_t(half->Width) * half->Height * 4);
  for (int i = 0; i < half->Width * half->Height; i++) {
    const size_t first = size_t(i / half->Width * 2) * Width + i % half->Width * 2;
    int sums[3] = {}, alpha = 0;
    for (const size_t pixel : {first, first + 1, first + Width, first + Width + 1}) {
      const uint8_t* const own = &Pixels[pixel * 4];
      for (int part = 0; part < 3; part++) sums[part] += own[part] * own[3];
      alpha += own[3];
    }
    uint8_t* const made = &half->Pixels[size_t(i) * 4];
    for (int part = 0; part < 3; part++) made[part] = uint8_t(sums[part] / std::max(alpha, 1));
    made[3] = uint8_t(alpha / 4);
  }
  half->MakeHalves();
  Half = half;
}

}  // namespace Engine
