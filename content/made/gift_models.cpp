#include <cmath>

#include "content/made/item_families.h"

namespace Zal::ItemModels {

using namespace ItemShapes;
using Engine::Colour;
using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Skin;
using Engine::Vector3;

namespace {

void AddEgg(MeshBuilder& builder, Vector3 at, const Colour& colour) {
  constexpr float RADIUS = 0.5f;
  std::vector<Engine::Vector2> profile;
  for (int i = 0; i <= 12; i++) {
    const float angle = PI * (float(i) + 0.1f) / 12.2f;
    profile.push_back(
        {std::sin(angle) * RADIUS * (1 + 0.12f * std::cos(angle)), RADIUS * 1.3f * (1 - std::cos(angle))});
  }
  AddTurned(builder, at, profile, {Lighter(colour, 0.25f), Darker(colour, 0.14f)});
  constexpr Vector3 SPOTS[] = {
      {-0.2f, 0.88f, 0.36f}, {0.18f, 0.62f, 0.45f}, {0.2f, 1.08f, 0.2f}, {-0.32f, 0.5f, 0.36f}};
  for (const Vector3& spot : SPOTS)
    builder.AddBall(at + Vector3(spot.X, spot.Y, -spot.Z), {0.08f, 0.1f, 0.05f}, Darker(colour, 0.3f), 10);
}

// Of twigs.
MeshBuilder Nest() {
  MeshBuilder builder;
  builder.AddBall({0, -0.62f, 0}, {0.95f, 0.36f, 0.75f}, {BARK, Hex(0x4A2A16)}, 24);
  constexpr int TWIGS = 66;
  for (int i = 0; i < TWIGS; i++) {
    const float start = 2 * PI * float(i * 7 % TWIGS) / TWIGS, level = float(i % 4),
                out = 0.96f + 0.05f * float(i % 3);
    std::vector<Vector3> twig;
    for (int k = 0; k < 4; k++) {
      const float angle = start + 0.26f * float(k), rise = 0.06f * float(i % 2 ? k : 3 - k);
      const float radius = out + 0.07f * std::sin(PI * level / 3);
      twig.push_back(
          {std::sin(angle) * radius, -0.78f + 0.14f * level + rise, -std::cos(angle) * radius * 0.78f});
    }
    AddRod(builder, twig, 0.065f,
           i % 3 == 0 ? Skin(Hex(0xE0A866), Hex(0x9A6232)) : Skin(Hex(0xC2854A), Hex(0x7A4824)), 6);
  }
  return builder;
}

}  // namespace

Model EmptyNest() { return Nest().Build("nest"); }

Model Clutch(const Colour& eggs) {
  MeshBuilder builder = Nest();
  AddEgg(builder, {-0.44f, -0.55f, 0.1f}, Darker(eggs, 0.06f));
  AddEgg(builder, {0.44f, -0.55f, 0.1f}, Darker(eggs, 0.06f));
  AddEgg(builder, {0, -0.62f, -0.24f}, Lighter(eggs, 0.06f));
  return builder.Build("clutch");
}

Model Gift(const Colour& paper) {
  MeshBuilder builder;
  AddBox(builder, {-0.78f, -0.95f, -0.78f}, {0.78f, 0.2f, 0.78f}, paper);
  AddBox(builder, {-0.88f, 0.12f, -0.88f}, {0.88f, 0.44f, 0.88f}, Lighter(paper, 0.12f));
  AddBox(builder, {-0.17f, -0.96f, -0.8f}, {0.17f, 0.2f, 0.8f}, GOLD),
      AddBox(builder, {-0.8f, -0.96f, -0.17f}, {0.8f, 0.2f, 0.17f}, GOLD);
  AddBox(builder, {-0.19f, 0.11f, -0.9f}, {0.19f, 0.46f, 0.9f}, GOLD),
      AddBox(builder, {-0.9f, 0.11f, -0.19f}, {0.9f, 0.46f, 0.19f}, GOLD);
  for (const float side : {-1.0f, 1.0f}) {
    std::vector<Vector3> loop;
    for (int i = 0; i <= 16; i++) {
      const float angle = 2 * PI * float(i) / 16;
      loop.push_back({side * (0.36f - 0.36f * std::cos(angle)),
                      0.6f + 0.22f * std::sin(angle) * side + 0.3f * (0.36f - 0.36f * std::cos(angle)), 0});
    }
    AddRod(builder, loop, 0.11f, {Lighter(GOLD, 0.3f), AMBER});
  }
  builder.AddBall({0, 0.6f, 0}, {0.17f, 0.15f, 0.17f}, {Lighter(GOLD, 0.3f), AMBER});
  return Group().Add(*builder.Build("gift"), {}, {0, 32, 0}, 0.95f).Build();
}

Model Apple() {
  MeshBuilder builder;
  constexpr int CUTS = 24;
  std::vector<Engine::Vector2> profile;
  for (int i = 0; i <= CUTS; i++) {
    const float angle = PI * (float(i) + 0.2f) / (CUTS + 0.4f);
    const float radius = 0.96f * std::sin(angle) * (1 - 0.08f * std::cos(angle));
    const float hollow = std::exp(-radius * radius / 0.1f) * (i > CUTS / 2 ? -0.3f : 0.14f);
    profile.push_back({radius, 0.82f * (1 - std::cos(angle)) + hollow});
  }
  AddTurned(builder, {0, -0.95f, 0}, profile, {Hex(0xFF6A4F), Hex(0xC3202B)}, 40);
  AddRod(builder, {{0, 0.4f, 0}, {0.03f, 0.72f, 0}, {0.14f, 0.95f, 0}}, 0.06f, BARK);
  builder.AddBall({0.42f, 0.8f, 0}, {0.34f, 0.12f, 0.18f}, {Hex(0x9AE85A), Hex(0x4FA834)});
  builder.AddBall({-0.42f, 0.14f, -0.7f}, {0.11f, 0.22f, 0.06f}, Hex(0xFFD9CC));
  return builder.Build("apple");
}

// A ball with stripes.
Model Toy() {
  constexpr int SIDES = 60;
  constexpr Colour STRIPES[] = {Hex(0xFF5A4A), Hex(0xFFF6E8), Hex(0x3F9DFF),
                                Hex(0xFFF6E8), Hex(0xFFC93C), Hex(0xFFF6E8)};
  MeshBuilder builder;
  builder.AddBall({}, {0.98f, 0.98f, 0.98f}, WHITE, SIDES);
  const Model ball = builder.Build("toy");
  for (size_t i = 0; i < ball->Colours.size(); i++) ball->Colours[i] = STRIPES[i % SIDES / 10];
  builder.AddBall({0, 0, -0.96f}, {0.16f, 0.16f, 0.06f}, WHITE);
  return Group().Add(*ball, {}, {32, 28, 10}).Add(*builder.Build("knob"), {}, {32, 28, 10}).Build();
}

Model Brush() {
  MeshBuilder builder;
  const Skin wood{Hex(0xF0A85C), Hex(0xA96A30)};
  AddRod(builder, {{0, -1.3f, 0}, {0, -0.9f, 0}, {0, -0.2f, 0}}, 0.15f, wood, 16);
  builder.AddBall({0, -1.3f, 0}, {0.17f, 0.17f, 0.17f}, wood);
  builder.AddBall({0, 0.4f, 0}, {0.42f, 0.8f, 0.2f}, wood, 24);
  for (int row = 0; row < 8; row++) {
    for (int column = 0; column < 4; column++) {
      const Vector3 foot{0.1f, -0.15f + 0.16f * float(row), -0.24f + 0.16f * float(column)};
      AddRod(builder, {foot, foot + Vector3(0.72f, 0.02f * float(row - 4), 0)}, 0.065f,
             column % 2 ? Hex(0xFFFFFF) : Hex(0xBFE3FF), 6);
    }
  }
  return Group().Add(*builder.Build("brush"), {-0.1f, 0, 0}, {0, 18, -36}, 0.88f).Build();
}

}  // namespace Zal::ItemModels
