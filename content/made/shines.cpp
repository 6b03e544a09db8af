#include "content/made/shines.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <functional>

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

// How much of the colour is seen at a distance from the middle, which is 1 at the edge, and in a direction.
using Strength = std::function<float(float distance, float angle)>;

// Strong in the middle, and in twelve rays.
float LightAt(float distance, float angle) {
  constexpr float RAYS = 12;
  return std::clamp(1 - distance, 0.0f, 1.0f) * (0.45f + 0.55f * (0.5f + 0.5f * std::sin(angle * RAYS)));
}

Strength DiscWith(int waves) {
  return [waves](float distance, float angle) {
    const float edge = 0.93f + 0.06f * std::cos(angle * float(waves));
    return (edge - distance) * SIDE / 2;  // soft for one pixel
  };
}

Engine::Ptr<Engine::Sprite> Paint(const std::string& name, const Engine::Colour& colour,
                                  const Strength& strength) {
  constexpr float MIDDLE = (SIDE - 1) / 2.0f;
  const auto picture = Engine::New<Engine::Texture>(name, SIDE, SIDE);
  const auto part = [](float share) { return static_cast<uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255); };
  for (int y = 0; y < SIDE; y++) {
    for (int x = 0; x < SIDE; x++) {
      const float across = (float(x) - MIDDLE) / MIDDLE, up = (float(y) - MIDDLE) / MIDDLE;
      const float seen = strength(std::hypot(across, up), std::atan2(up, across));
      for (const float share : {colour.R, colour.G, colour.B, seen}) picture->Pixels.push_back(part(share));
    }
  }
  picture->MakeHalves();
  return Engine::New<Engine::Sprite>(name, picture, Engine::Rectangle{0, 0, SIDE, SIDE});
}

}  // namespace

Engine::Ptr<Engine::Sprite> MakeShine(const std::string& name) {
  constexpr std::string_view OUTLINE = "outline_";
  const int waves = name.starts_with(OUTLINE) ? std::atoi(name.c_str() + OUTLINE.size()) : 0;
  if (waves > 0) return Paint(name, {}, DiscWith(waves));
  const auto shine = std::ranges::find(SHINES, name, &Shine::Name);
  return shine == std::end(SHINES) ? nullptr : Paint(name, shine->Colour, &LightAt);
}

}  // namespace Zal
