#include "content/made/shines.h"

#include <algorithm>
#include <cmath>

namespace Zal {

namespace {

constexpr int SIDE = 256;

struct Shine {
  const char* Name;
  Engine::Colour Colour;
};
constexpr Shine SHINES[] = {
    {"shine_gold", Engine::Hex(0xFFD04F)}, {"shine_orange", Engine::Hex(0xFFA552)},
    {"shine_red", Engine::Hex(0xFF6B5E)},  {"shine_green", Engine::Hex(0x93E65A)},
    {"shine_blue", Engine::Hex(0x7CCBFF)}, {"shine_purple", Engine::Hex(0xC79BFF)},
};

// Strong in the middle, and in twelve rays.
float LightAt(int x, int y) {
  constexpr float RAYS = 12, MIDDLE = (SIDE - 1) / 2.0f;
  const float across = (float(x) - MIDDLE) / MIDDLE, up = (float(y) - MIDDLE) / MIDDLE;
  const float distance = std::sqrt(across * across + up * up);
  const float ray = 0.5f + 0.5f * std::sin(std::atan2(up, across) * RAYS);
  return std::clamp(1 - distance, 0.0f, 1.0f) * (0.45f + 0.55f * ray);
}

}  // namespace

Engine::Ptr<Engine::Sprite> MakeShine(const std::string& name) {
  const auto shine = std::ranges::find(SHINES, name, &Shine::Name);
  if (shine == std::end(SHINES)) return nullptr;
  const auto picture = Engine::New<Engine::Texture>(name, SIDE, SIDE);
  const auto part = [](float share) { return static_cast<uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255); };
  for (int y = 0; y < SIDE; y++) {
    for (int x = 0; x < SIDE; x++) {
      const auto& [red, green, blue, _] = shine->Colour;
      for (const float share : {red, green, blue, LightAt(x, y)}) picture->Pixels.push_back(part(share));
    }
  }
  picture->MakeHalves();
  return Engine::New<Engine::Sprite>(name, picture, Engine::Rectangle{0, 0, SIDE, SIDE});
}

}  // namespace Zal
