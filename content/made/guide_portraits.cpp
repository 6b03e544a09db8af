#include "content/made/item_families.h"
#include "engine/core/name_words.h"

namespace Zal::ItemModels {

using namespace ItemShapes;
using Engine::Colour;
using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Skin;
using Engine::Vector3;

namespace {

struct Ranger {
  Colour Jacket, Scarf, Hair, Face;
  bool HasPlaits;
};
constexpr Ranger ODALIE{Hex(0x6DB155), Hex(0xFF9A3C), Hex(0xB4552C), Hex(0xF3C194), true},
    CORVIN{Hex(0x4F86C8), Hex(0xE8503C), Hex(0x3A2C28), Hex(0xC98E62), false},
    NYSSA{Hex(0x9A6AC8), Hex(0xFFD24A), Hex(0x2C2A3C), Hex(0x9C6440), true};

Model Portrait(const Ranger& ranger) {
  const auto skin = [](const Colour& colour) { return Skin(colour, Darker(colour, 0.25f)); };
  const Skin face = skin(ranger.Face), hair = skin(ranger.Hair), scarf = skin(ranger.Scarf),
             hat(Hex(0xD9AF6C), Hex(0xB0834A));
  constexpr Colour INK = Hex(0x2A2430);
  MeshBuilder builder;
  builder.AddTube({{{0, -1.5f, 0}, 1, 0.62f},
                   {{0, -1.05f, 0}, 0.95f, 0.58f},
                   {{0, -0.74f, 0}, 0.6f, 0.45f},
                   {{0, -0.5f, 0}, 0.28f, 0.28f}},
                  skin(ranger.Jacket), 24);
  builder.AddBall({0, -0.64f, -0.04f}, {0.5f, 0.17f, 0.46f}, scarf, 20);
  builder.AddBall({0.14f, -0.86f, -0.5f}, {0.13f, 0.22f, 0.1f}, scarf, 12);
  builder.AddBall({0, 0.16f, 0.18f}, {0.84f, 0.8f, 0.68f}, hair, 24);
  builder.AddBall({0, 0.1f, 0}, {0.72f, 0.72f, 0.7f}, face, 28);
  builder.AddBall({0, -0.04f, -0.71f}, {0.08f, 0.07f, 0.08f}, Darker(ranger.Face, 0.2f), 10);
  AddRod(builder,
         {{-0.2f, -0.2f, -0.65f}, {-0.08f, -0.28f, -0.655f}, {0.08f, -0.28f, -0.655f}, {0.2f, -0.2f, -0.65f}},
         0.028f, INK);
  for (const float side : {-1.0f, 1.0f}) {
    if (ranger.HasPlaits) builder.AddBall({side * 0.74f, -0.25f, 0}, {0.17f, 0.5f, 0.2f}, hair, 14);
    builder.AddBall({side * 0.28f, 0.12f, -0.6f}, {0.17f, 0.21f, 0.1f}, WHITE, 16);
    builder.AddBall({side * 0.26f, 0.1f, -0.68f}, {0.1f, 0.14f, 0.06f}, INK, 14);
    builder.AddBall({side * 0.26f + 0.04f, 0.16f, -0.735f}, {0.035f, 0.04f, 0.02f}, WHITE, 8);
    builder.AddBall({side * 0.46f, -0.12f, -0.54f}, {0.11f, 0.07f, 0.04f},
                    Lerp(ranger.Face, Hex(0xF0705C), 0.45f), 10);
  }
  AddTurned(builder, {0, 0.46f, 0.04f}, {{0, 0}, {1.2f, 0.05f}, {1.24f, 0.1f}, {0.7f, 0.14f}}, hat);
  AddTurned(builder, {0, 0.56f, 0.04f}, {{0.79f, 0}, {0.77f, 0.17f}}, Hex(0x7A4A2A));
  AddTurned(builder, {0, 0.72f, 0.04f}, {{0.75f, 0}, {0.7f, 0.3f}, {0.5f, 0.46f}, {0, 0.42f}}, hat);
  AddPaw(builder, {0, 0.93f, -0.72f}, 0.18f, GOLD);
  return builder.Build("ranger");
}

}  // namespace

Model FindGuide(const std::string& name) {
  if (Engine::HasWord(name, {"odalie"})) return Portrait(ODALIE);
  if (Engine::HasWord(name, {"corvin"})) return Portrait(CORVIN);
  if (Engine::HasWord(name, {"nyssa"})) return Portrait(NYSSA);
  return nullptr;
}

}  // namespace Zal::ItemModels
