#include <cmath>

#include "content/made/item_families.h"
#include "engine/core/name_words.h"

namespace Zal::ItemModels {

using namespace ItemShapes;
using Engine::Colour;
using Engine::HasWord;
using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Skin;
using Engine::Vector3;

namespace {

Model Sword() {
  MeshBuilder builder;
  for (const float side : {-1.0f, 1.0f}) {
    const Colour steel = side < 0 ? Hex(0xF4F9FF) : STEEL;
    builder.AddPlate({{0, -0.3f, -0.1f}, {side * 0.2f, -0.3f, 0}, {side * 0.17f, 0.85f, 0}, {0, 1.2f, 0}},
                     steel);
  }
  AddRod(builder, {{-0.46f, -0.34f, 0}, {0.46f, -0.34f, 0}}, 0.1f, {Lighter(GOLD, 0.2f), AMBER});
  AddRod(builder, {{0, -0.4f, 0}, {0, -0.85f, 0}}, 0.09f, BARK);
  builder.AddBall({0, -0.92f, 0}, {0.14f, 0.14f, 0.14f}, {Lighter(GOLD, 0.2f), AMBER});
  return Group().Add(*builder.Build("sword"), {}, {0, 0, -38}).Build();
}

}  // namespace

Model Ticket(const Colour& colour) {
  MeshBuilder builder;
  const Outline outline{{0, 0.55f},       {0.98f, 0.55f},  {0.98f, 0.16f},  {0.84f, 0},
                        {0.98f, -0.16f},  {0.98f, -0.55f}, {0, -0.55f},     {-0.98f, -0.55f},
                        {-0.98f, -0.16f}, {-0.84f, 0},     {-0.98f, 0.16f}, {-0.98f, 0.55f}};
  AddPiece(builder, outline, {}, 0.08f, colour, Lighter(colour, 0.45f), 0.08f);
  AddPiece(builder, Star(5, 0.38f, 0.5f), {0, 0, -0.05f}, 0.05f, Lighter(colour, 0.8f), WHITE, 0.2f);
  const Model ticket = builder.Build("ticket");
  return Group()
      .Add(*ticket, {0.1f, 0.24f, 0.25f}, {0, 14, 4})
      .Add(*ticket, {-0.04f, -0.2f, -0.1f}, {0, 14, 22})
      .Build();
}

Model Crown() {
  MeshBuilder builder;
  constexpr int POINTS = 8;
  const auto around = [](float side, float radius, float height) {
    const float angle = 2 * PI * side / POINTS;
    return Vector3(std::sin(angle) * radius, height, -std::cos(angle) * radius);
  };
  for (int i = 0; i < POINTS; i++) {
    const float at = float(i);
    const Vector3 tip = around(at + 0.5f, 1.08f, 0.62f);
    builder.AddFace({around(at, 0.85f, -0.62f), around(at, 0.94f, -0.02f), tip, around(at + 1, 0.94f, -0.02f),
                     around(at + 1, 0.85f, -0.62f)},
                    i % 2 ? GOLD : Lighter(GOLD, 0.2f));
    builder.AddBall(tip, {0.13f, 0.13f, 0.13f}, i % 2 ? Skin(ROSE) : Skin(Hex(0x62D0FF)), 12);
    builder.AddBall(around(at + 0.5f, 0.92f, -0.34f), {0.1f, 0.12f, 0.1f},
                    i % 2 ? Skin(Hex(0x62D0FF)) : Skin(ROSE), 12);
  }
  std::vector<Vector3> band;
  for (int i = 0; i <= 32; i++) band.push_back(around(float(i) / 4, 0.87f, -0.66f));
  AddRod(builder, band, 0.1f, {Lighter(GOLD, 0.3f), AMBER});
  return Group().Add(*builder.Build("crown")).Build();  // its inside can be seen
}

Model Cup() {
  MeshBuilder builder;
  const Skin gold{Lighter(GOLD, 0.25f), AMBER};
  AddTurned(builder, {0, -0.35f, 0},
            {{0.12f, 0},
             {0.34f, 0.1f},
             {0.6f, 0.45f},
             {0.72f, 1.15f},
             {0.78f, 1.2f},
             {0.78f, 1.28f},
             {0.64f, 1.24f},
             {0.1f, 1}},
            gold);
  AddTurned(builder, {0, -0.78f, 0}, {{0.3f, 0}, {0.12f, 0.14f}, {0.1f, 0.45f}}, gold);
  AddTurned(builder, {0, -1.05f, 0},
            {{0.05f, 0}, {0.55f, 0.01f}, {0.55f, 0.26f}, {0.5f, 0.28f}, {0.05f, 0.29f}},
            {BARK, Darker(BARK, 0.3f)});
  for (const float side : {-1.0f, 1.0f}) {
    AddRod(builder,
           {{side * 0.66f, 0.72f, 0},
            {side * 0.98f, 0.74f, 0},
            {side * 1.06f, 0.5f, 0},
            {side * 0.88f, 0.2f, 0},
            {side * 0.5f, 0.04f, 0}},
           0.085f, gold);
  }
  AddPiece(builder, Star(5, 0.3f, 0.5f), {0, 0.4f, -0.74f}, 0.12f, WHITE, Lighter(GOLD, 0.6f), 0.2f);
  return builder.Build("cup");
}

Model StarMark(const Colour& colour) {
  MeshBuilder builder;
  AddPiece(builder, Star(5, 1.1f, 0.52f), {0, -0.05f, -0.16f}, 0.32f, colour, Lighter(colour, 0.4f), 0.24f);
  return Group().Add(*builder.Build("star"), {}, {6, 20, -8}).Build();
}

// What a boost is about, on a plate: of a stone that strengthens, or of a token that takes the boosts back.
Model Boost(const std::string& name, bool isReset) {
  const bool isAttack = HasWord(name, {"attack"}), isHealth = HasWord(name, {"health"});
  const Colour colour = isAttack ? Hex(0xF2712B) : isHealth ? Hex(0xE8405A) : Hex(0x2F9BE8);
  MeshBuilder builder;
  if (isReset) {
    AddPiece(builder, Round(1, 1), {}, 0.25f, Hex(0x5A6C88), SILVER, 0.16f);
  } else {
    AddPiece(builder, Round(1.08f, 1.08f, 6), {}, 0.3f, colour, Lighter(colour, 0.5f), 0.16f);
  }
  const Model plate = builder.Build("plate");
  if (isHealth) AddPiece(builder, Heart(), {0, 0, 0}, 0.2f, Hex(0xFFE9EC), WHITE, 0.2f);
  if (!isHealth && !isAttack) AddPiece(builder, Bolt(), {0, 0, 0}, 0.2f, Hex(0xFFE04A), Hex(0xFFF6B8), 0.16f);
  const Model mark = isAttack ? Sword() : builder.Build("mark");
  return Group()
      .Add(*Group().Add(*plate).Add(*mark, {0, 0, -0.2f}, {}, isAttack ? 0.62f : 0.56f).Build(), {},
           {6, 20, 0})
      .Build();
}

}  // namespace Zal::ItemModels
