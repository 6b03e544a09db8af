#include <cmath>

#include "content/made/item_families.h"

namespace Zal::ItemModels {

using namespace ItemShapes;
using Engine::Colour;
using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Skin;
using Engine::Vector3;

Model Dart(bool isPrecious) {
  MeshBuilder builder;
  const Colour body = isPrecious ? GOLD : Hex(0xFF5A4A), trim = isPrecious ? Hex(0xFFF3C4) : SILVER;
  AddTurned(builder, {0, -0.5f, 0},
            {{0.05f, 0}, {0.2f, 0.06f}, {0.24f, 0.3f}, {0.24f, 0.8f}, {0.16f, 1}, {0.05f, 1.02f}},
            {Lighter(body, 0.15f), Darker(body, 0.2f)});
  AddTurned(builder, {0, -0.12f, 0}, {{0.2f, 0}, {0.28f, 0.03f}, {0.28f, 0.17f}, {0.2f, 0.2f}}, trim);
  builder.AddCone({0, 0.48f, 0}, {0, 1.25f, 0}, 0.09f, SILVER, 12);
  for (int i = 0; i < 3; i++) {
    const float angle = 2 * PI * (float(i) + 0.2f) / 3;
    const Vector3 out{std::sin(angle), 0, std::cos(angle)}, up{0, 1, 0};
    builder.AddPlate({up * -0.4f, up * -0.55f + out * 0.52f, up * -1.1f + out * 0.6f, up * -0.95f}, trim,
                     body);
  }
  AddRod(builder, {{0, -1, 0}, {0, -0.45f, 0}}, 0.07f, Darker(body, 0.3f));
  return Group().Add(*builder.Build("dart"), {}, {0, 0, -42}, 1.05f).Build();
}

// Two strands around one another, tied by rungs.
Model Dna(const Colour& colour) {
  MeshBuilder builder;
  constexpr int STEPS = 40;
  constexpr float HEIGHT = 2.3f, RADIUS = 0.5f, TURNS = 1.25f;
  const auto at = [](float share, float side) {
    const float angle = 2 * PI * TURNS * share + side * PI + 0.35f;
    return Vector3(std::cos(angle) * RADIUS, (share - 0.5f) * HEIGHT, std::sin(angle) * RADIUS);
  };
  for (const float side : {0.0f, 1.0f}) {
    std::vector<Vector3> strand;
    for (int i = 0; i <= STEPS; i++) strand.push_back(at(float(i) / STEPS, side));
    const Colour own = side > 0 ? Lighter(colour, 0.55f) : colour;
    AddRod(builder, strand, 0.19f, {Lighter(own, 0.2f), Darker(own, 0.2f)}, 14);
    for (const Vector3& end : {strand.front(), strand.back()})
      builder.AddBall(end, {0.19f, 0.19f, 0.19f}, own);
  }
  for (int i = 1; i < 8; i++) AddRod(builder, {at(float(i) / 8, 0), at(float(i) / 8, 1)}, 0.1f, SILVER);
  return Group().Add(*builder.Build("dna"), {}, {0, 0, -28}, 0.95f).Build();
}

Model Flask(const Colour& liquid) {
  MeshBuilder builder;
  const Skin glass{Hex(0xEAF6FF), Hex(0xA9C4DC)};
  AddTurned(builder, {0, -1, 0},
            {{0.1f, 0}, {0.72f, 0.02f}, {0.82f, 0.14f}, {0.8f, 0.3f}, {0.46f, 0.95f}, {0.44f, 0.96f}},
            {Lighter(liquid, 0.2f), Darker(liquid, 0.15f)});
  AddTurned(builder, {0, -0.05f, 0},
            {{0.44f, 0}, {0.28f, 0.35f}, {0.26f, 0.8f}, {0.36f, 0.84f}, {0.36f, 0.92f}, {0.1f, 0.93f}},
            glass);
  AddTurned(builder, {0, 0.82f, 0}, {{0.2f, 0}, {0.24f, 0.24f}, {0.2f, 0.28f}, {0.02f, 0.29f}}, WOOD);
  builder.AddBall({-0.28f, -0.45f, -0.5f}, {0.09f, 0.26f, 0.09f}, WHITE);
  for (const Vector3& bubble :
       {Vector3(0.2f, -0.6f, -0.68f), Vector3(0.36f, -0.3f, -0.42f), Vector3(0.02f, -0.25f, -0.56f)})
    builder.AddBall(bubble, {0.08f, 0.08f, 0.06f}, Lighter(liquid, 0.6f));
  return Group().Add(*builder.Build("flask"), {}, {0, 0, -10}).Build();
}

Model Scent(const Colour& colour) {
  MeshBuilder builder;
  builder.AddBall({0, -0.35f, 0}, {0.78f, 0.68f, 0.6f}, {Lighter(colour, 0.3f), Darker(colour, 0.15f)}, 28);
  AddTurned(builder, {0, 0.2f, 0}, {{0.2f, 0}, {0.24f, 0.16f}, {0.36f, 0.2f}, {0.36f, 0.34f}, {0.2f, 0.38f}},
            GOLD);
  AddTurned(builder, {0, 0.55f, 0}, {{0.16f, 0}, {0.2f, 0.3f}, {0.14f, 0.36f}, {0.02f, 0.37f}}, SILVER);
  builder.AddBall({-0.36f, -0.1f, -0.48f}, {0.1f, 0.2f, 0.06f}, WHITE);
  AddPaw(builder, {0.06f, -0.42f, -0.66f}, 0.4f, Lighter(colour, 0.7f));
  for (const Vector3& drop : {Vector3(0.5f, 0.86f, 0), Vector3(0.78f, 1.02f, 0), Vector3(0.78f, 0.7f, 0)})
    builder.AddBall(drop, {0.1f, 0.1f, 0.1f}, Lighter(colour, 0.5f));
  return builder.Build("scent");
}

}  // namespace Zal::ItemModels
