#include "battle/arena/arena_model.h"

#include <algorithm>
#include <string_view>

#include "base/values/text.h"
#include "engine/rendering/mesh_builder.h"

namespace Zal {

namespace {

using Engine::Colour;
using Engine::Hex;
using Engine::Lerp;
using Engine::Vector3;

// Chosen by a word in the arena's name; all others are meadows.
struct Land {
  std::string_view Word;
  ArenaColours Colours;
};
const ArenaColours MEADOW{Hex(0xD9C08C), Hex(0xF4E3B5), Hex(0x86B45C), Hex(0x9C9488),
                          Hex(0x4F8F48), Hex(0x4F9FE0), Hex(0xD6EDF5)};
const ArenaColours DESERT{Hex(0xB98A68), Hex(0xE8B587), Hex(0xA8643F), Hex(0x8A4E3A),
                          Hex(0x8B7B3C), Hex(0xC9603F), Hex(0xFFD9A0)};
const ArenaColours SNOW{Hex(0xB9CBD8), Hex(0xEAF4FA), Hex(0xDDEBF2), Hex(0x7E93A8),
                        Hex(0x5C8C8A), Hex(0x5B8FCB), Hex(0xEAF5FC)};
const ArenaColours NIGHT{Hex(0x6F7A9C), Hex(0xA7B4E0), Hex(0x3F5F63), Hex(0x4A4F70),
                         Hex(0x2F6A5E), Hex(0x1B1B48), Hex(0x6E6AA8)};
const ArenaColours QUARRY{Hex(0xC4BDB0), Hex(0xE6E0D2), Hex(0x9DA27E), Hex(0x8D8A86),
                          Hex(0x6E8B4E), Hex(0x7FA8C9), Hex(0xE9E6DA)};
const ArenaColours SHORE{Hex(0xE0CF9E), Hex(0xFBF0CB), Hex(0x5FB0A6), Hex(0x8FA6A0),
                         Hex(0x7DA542), Hex(0x3E9BC7), Hex(0xD2F1EE)};
const ArenaColours RUINS{Hex(0xA9A38E), Hex(0xD8D2B6), Hex(0x5E8A5C), Hex(0xB4B2A4),
                         Hex(0x3C7A5A), Hex(0x6C93A6), Hex(0xCFE0D4)};
const ArenaColours AUTUMN{Hex(0xD3A46E), Hex(0xF3D59B), Hex(0xB9A04A), Hex(0x9A8672),
                          Hex(0xC96F2E), Hex(0x6FA6DA), Hex(0xF8E7C4)};
const ArenaColours STORM{Hex(0x7C7F88), Hex(0xB9C0CE), Hex(0x4C6B66), Hex(0x5D6470),
                         Hex(0x3B5F55), Hex(0x363C52), Hex(0x8A93A8), true};

const Land LANDS[] = {{"night", NIGHT},  {"desert", DESERT},   {"kiln", DESERT},  {"canyon", DESERT},
                      {"frost", SNOW},   {"quarry", QUARRY},   {"raid", QUARRY},  {"basin", SHORE},
                      {"abbey", RUINS},  {"windmill", AUTUMN}, {"glade", AUTUMN}, {"observatory", NIGHT},
                      {"thunder", STORM}};

constexpr float RADIUS = 7.5f;

Vector3 AtAngle(float angle, float radius, float height = 0) {
  return {std::cos(angle) * radius, height, std::sin(angle) * radius};
}

}  // namespace

ArenaColours ArenaColours::Of(const std::string& arena) {
  const std::string name = Orvex::ToLower(arena);
  const auto land =
      std::ranges::find_if(LANDS, [&](const Land& one) { return name.find(one.Word) != name.npos; });
  return land == std::end(LANDS) ? MEADOW : land->Colours;
}

Engine::Ptr<Engine::Mesh> MakeArena(const ArenaColours& colours) {
  Engine::MeshBuilder builder;
  builder.AddDisc({0, -0.06f, 0}, 70, colours.Ground, colours.Ground);
  builder.AddDisc({0, 0, 0}, RADIUS, colours.Ring, colours.Ring);
  builder.AddDisc({0, 0.03f, 0}, RADIUS - 0.4f, Lerp(colours.Floor, colours.Ring, 0.4f), colours.Floor);
  builder.AddDisc({0, 0.05f, 0}, 1.6f, colours.Ring, Lerp(colours.Floor, colours.Ring, 0.5f));
  for (int i = 0; i < 46; i++) {
    const float angle = i * 2.39996f, distance = RADIUS + 2 + i * 0.55f,
                size = 0.8f + 0.5f * std::sin(i * 1.7f);
    const Vector3 foot = AtAngle(angle, distance);
    if (foot.Z < -std::abs(foot.X)) continue;  // there stands who looks at the battle
    if (i % 3 == 0) {
      builder.AddBall(foot, {size * 1.3f, size, size * 1.1f},
                      {Lerp(colours.Stone, {1, 1, 1, 1}, 0.15f), colours.Stone}, 8);
      continue;
    }
    builder.AddCone(foot, foot + Vector3(0, size * 3, 0), size * 0.2f, Hex(0x6B4E3A), 6);
    for (int layer = 0; layer < 3; layer++) {
      const Vector3 low = foot + Vector3(0, size * (1.1f + layer * 0.9f), 0);
      builder.AddCone(low, low + Vector3(0, size * 1.7f, 0), size * (1.15f - layer * 0.25f),
                      {Lerp(colours.Tree, {1, 1, 0.7f, 1}, 0.12f * layer), colours.Tree}, 9);
    }
  }
  return builder.Build("Arena");
}

}  // namespace Zal
