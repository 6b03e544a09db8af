#include "content/made/item_models.h"

#include <cmath>
#include <numbers>

#include "content/made/item_shapes.h"
#include "engine/interface/part_role.h"

namespace Zal::ItemModels {

using namespace ItemShapes;
using Engine::Colour;
using Engine::HasWord;
using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Ptr;
using Engine::Skin;
using Engine::Vector3;
using Model = Ptr<Engine::Mesh>;

namespace {

constexpr float PI = std::numbers::pi_v<float>;
constexpr Colour WHITE, GOLD = Hex(0xFFC93C), AMBER = Hex(0xF09A1A), SILVER = Hex(0xDCE6F2),
                        STEEL = Hex(0x93A6BD), WOOD = Hex(0xB9763F), BARK = Hex(0x7E4A26),
                        ROSE = Hex(0xFF62C0);

Colour Lighter(const Colour& colour, float share) { return Lerp(colour, WHITE, share); }
Colour Darker(const Colour& colour, float share) { return Lerp(colour, Hex(0x1B1030), share); }

// Of a rarity, when the name has one.
Colour ColourOf(const std::string& name, const Colour& other) {
  constexpr std::pair<const char*, Colour> RARITIES[] = {
      {"common", Hex(0xB4C0CE)},    {"rare", Hex(0x3F9DFF)},   {"epic", Hex(0xFFC02E)},
      {"legendary", Hex(0xFF4A3D)}, {"unique", Hex(0x4BDB7C)}, {"apex", Hex(0x5D6B8C)},
      {"omega", Hex(0xC071FF)}};
  for (const auto& [word, colour] : RARITIES)
    if (HasWord(name, {word})) return colour;
  return other;
}

void AddPaw(MeshBuilder& builder, Vector3 at, float size, const Colour& colour) {
  const Colour rim = Lighter(colour, 0.3f);
  const auto add = [&](float x, float y, float width, float height) {
    AddPiece(builder, Round(width * size, height * size, 20), at + Vector3(x * size, y * size, 0), 0.1f,
             colour, rim, 0.25f);
  };
  add(0, -0.28f, 0.46f, 0.36f);
  add(-0.56f, 0.14f, 0.17f, 0.23f), add(0.56f, 0.14f, 0.17f, 0.23f);
  add(-0.21f, 0.5f, 0.18f, 0.25f), add(0.21f, 0.5f, 0.18f, 0.25f);
}

// --- Money

Model Coin(const Colour& metal = GOLD, const Colour& field = AMBER) {
  MeshBuilder builder;
  AddPiece(builder, Round(1, 1), {0, 0, -0.14f}, 0.28f, Lighter(metal, 0.15f), metal, 0.08f);
  AddPiece(builder, Round(0.8f, 0.8f), {0, 0, -0.15f}, 0.05f, field, Darker(field, 0.2f), 0.05f);
  AddPaw(builder, {0, -0.04f, -0.2f}, 0.74f, Lighter(metal, 0.25f));
  return builder.Build("coin");
}

// A cut stone, every side in a light of its own.
Model Gem(const Colour& colour = ROSE) {
  MeshBuilder builder;
  constexpr int SIDES = 8;
  constexpr float LIGHT[] = {0.1f, 0.5f, 0.2f, 0.65f, 0.05f, 0.35f, 0.15f, 0.45f};
  const auto around = [](float side, float radius, float height) {
    const float angle = 2 * PI * side / SIDES;
    return Vector3(std::sin(angle) * radius, height, -std::cos(angle) * radius);
  };
  for (int i = 0; i < SIDES; i++) {
    const float at = float(i);
    const Vector3 left = around(at, 1, 0.3f), right = around(at + 1, 1, 0.3f),
                  top = around(at + 0.5f, 0.62f, 0.72f), next = around(at + 1.5f, 0.62f, 0.72f);
    builder.AddFace({left, top, right}, Lighter(colour, LIGHT[i]));
    builder.AddFace({right, top, next}, Lighter(colour, LIGHT[(i + 3) % SIDES] * 0.9f));
    builder.AddFace({{0, 0.72f, 0}, next, top}, Lighter(colour, 0.6f));
    builder.AddFace({left, right, {0, -0.95f, 0}},
                    Lerp(Darker(colour, 0.25f), WHITE, LIGHT[(i + 5) % SIDES] * 0.7f));
  }
  return builder.Build("gem");
}

struct Laid {
  Vector3 At, Turn;
};
// What lies in a heap, from behind to the front.
constexpr Laid HEAP[] = {{{-0.5f, 0.12f, 0.35f}, {50, 20, 10}},   {{0.45f, 0.14f, 0.35f}, {40, -30, 0}},
                         {{0, 0.42f, 0.25f}, {25, 8, -14}},       {{-0.75f, 0, 0}, {35, 40, 20}},
                         {{0.75f, 0, 0}, {40, -40, -20}},         {{-0.3f, 0.2f, -0.05f}, {30, 20, 24}},
                         {{0.35f, 0.22f, -0.1f}, {20, -18, -16}}, {{0.02f, 0, -0.35f}, {55, 0, 8}}};

void AddHeap(Group& group, const Engine::Mesh& piece, Vector3 at, float width, float size) {
  for (const Laid& laid : HEAP) group.Add(piece, at + laid.At * width, laid.Turn, size);
}

// --- What it is sold in

Model Pouch() {
  MeshBuilder builder;
  const Skin leather{Hex(0xD08A4E), Hex(0x8A5028)};
  AddTurned(builder, {0, -0.9f, 0},
            {{0.1f, 0},
             {0.55f, 0.03f},
             {0.8f, 0.25f},
             {0.84f, 0.55f},
             {0.66f, 0.95f},
             {0.34f, 1.2f},
             {0.3f, 1.28f},
             {0.5f, 1.55f},
             {0.46f, 1.57f},
             {0.1f, 1.4f}},
            leather);
  AddTurned(builder, {0, 0.26f, 0}, {{0.3f, 0}, {0.4f, 0.05f}, {0.4f, 0.11f}, {0.3f, 0.16f}}, GOLD);
  return builder.Build("pouch");
}

Model Sack() {
  MeshBuilder builder;
  const Skin cloth{Hex(0xE2B57C), Hex(0x98683A)};
  AddTurned(builder, {0, -1, 0},
            {{0.1f, 0},
             {0.7f, 0.03f},
             {0.98f, 0.3f},
             {1, 0.7f},
             {0.84f, 1.1f},
             {0.92f, 1.22f},
             {0.88f, 1.3f},
             {0.7f, 1.2f},
             {0.1f, 1.1f}},
            cloth);
  return builder.Build("sack");
}

void AddBox(MeshBuilder& builder, Vector3 low, Vector3 high, const Colour& walls) {
  builder.AddBlock(
      {{low.X, low.Y, low.Z}, {high.X, low.Y, low.Z}, {high.X, low.Y, high.Z}, {low.X, low.Y, high.Z}},
      high.Y - low.Y, walls, Lighter(walls, 0.25f));
}

// Open, with its lid leaning back.
Model Chest() {
  MeshBuilder builder;
  AddBox(builder, {-1, -0.95f, -0.6f}, {1, -0.05f, 0.6f}, WOOD);
  for (const float x : {-0.92f, 0.92f})
    AddBox(builder, {x - 0.12f, -0.98f, -0.66f}, {x + 0.12f, 0, 0.66f}, AMBER);
  AddBox(builder, {-1.02f, -0.2f, -0.66f}, {1.02f, -0.02f, -0.6f}, AMBER);
  AddBox(builder, {-0.17f, -0.5f, -0.72f}, {0.17f, -0.02f, -0.6f}, GOLD);
  std::vector<Vector3> arch;
  for (int i = 0; i <= 10; i++)
    arch.push_back(
        {0, 0.1f + std::sin(PI * float(i) / 10) * 0.42f, 0.6f + std::cos(PI * float(i) / 10) * -0.02f});
  builder.AddFace({{-1, 0, 0.62f}, {-1, 0.85f, 0.85f}, {1, 0.85f, 0.85f}, {1, 0, 0.62f}}, BARK);
  AddRod(builder, {{-1, 0.85f, 0.85f}, {1, 0.85f, 0.85f}}, 0.09f, AMBER);
  for (const float x : {-0.97f, 0.97f}) AddRod(builder, {{x, 0, 0.62f}, {x, 0.85f, 0.85f}}, 0.08f, AMBER);
  return builder.Build("chest");
}

Model Wagon() {
  MeshBuilder builder;
  AddBox(builder, {-1.05f, -0.5f, -0.5f}, {1.05f, 0.05f, 0.6f}, WOOD);
  AddBox(builder, {-1.1f, -0.06f, -0.56f}, {1.1f, 0.1f, -0.46f}, AMBER);
  AddBox(builder, {-1.1f, -0.52f, -0.56f}, {1.1f, -0.38f, -0.46f}, AMBER);
  for (const float x : {-0.62f, 0.62f}) {
    AddPiece(builder, Round(0.42f, 0.42f), {x, -0.62f, -0.66f}, 0.12f, BARK, AMBER, 0.24f);
    AddPiece(builder, Round(0.12f, 0.12f, 16), {x, -0.62f, -0.74f}, 0.1f, GOLD, AMBER);
  }
  AddRod(builder, {{1.05f, -0.4f, 0}, {1.42f, -0.1f, -0.1f}}, 0.06f, BARK);
  return builder.Build("wagon");
}

// A few lie about, more are in something.
Model Amount(const std::string& name, const Engine::Mesh& piece) {
  Group group;
  if (HasWord(name, {"pouch"})) {
    group.Add(*Pouch(), {-0.12f, 0.1f, 0.1f}).Add(piece, {0.62f, -0.55f, -0.6f}, {15, -20, -12}, 0.42f);
    group.Add(piece, {-0.5f, -0.72f, -0.75f}, {55, 12, 0}, 0.4f);
  } else if (HasWord(name, {"sack"})) {
    AddHeap(group.Add(*Sack(), {0, -0.1f, 0}), piece, {0, 0.2f, 0}, 0.72f, 0.42f);
    group.Add(piece, {0.8f, -0.85f, -0.75f}, {40, -20, 0}, 0.4f);
  } else if (HasWord(name, {"chest"})) {
    AddHeap(group.Add(*Chest(), {0, -0.1f, 0}), piece, {0, -0.02f, 0}, 0.85f, 0.42f);
  } else if (HasWord(name, {"wagon"})) {
    AddHeap(group.Add(*Wagon()), piece, {0, 0.12f, 0.1f}, 1, 0.42f);
    AddHeap(group, piece, {0, 0.42f, 0.15f}, 0.6f, 0.4f);
  } else {
    return Group().Add(piece, {}, {8, 24, -8}).Build();
  }
  return group.Build();
}

// --- For hunting and growing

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

// --- Clutches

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

Model Clutch(const Colour& eggs) {
  MeshBuilder builder = Nest();
  AddEgg(builder, {-0.44f, -0.55f, 0.1f}, Darker(eggs, 0.06f));
  AddEgg(builder, {0.44f, -0.55f, 0.1f}, Darker(eggs, 0.06f));
  AddEgg(builder, {0, -0.62f, -0.24f}, Lighter(eggs, 0.06f));
  return builder.Build("clutch");
}

// --- Gifts and care

Model Gift(const Colour& paper = Hex(0xF0503C)) {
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

// --- Marks and tokens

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

// Three that belong together, the last one in front.
Model Trio(const Engine::Mesh& left, const Engine::Mesh& right, const Engine::Mesh& front) {
  return Group()
      .Add(left, {-0.62f, 0.42f, 0.5f}, {}, 0.72f)
      .Add(right, {0.62f, 0.42f, 0.4f}, {}, 0.72f)
      .Add(front, {0, -0.35f, -0.5f}, {}, 0.78f)
      .Build();
}

// --- Who guides the player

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

// What is written on it tells how much cheaper something is.
Model Sticker() {
  MeshBuilder builder;
  AddPiece(builder, Star(12, 1, 0.82f), {}, 0.2f, Hex(0xE8303A), Hex(0xFF8A7A), 0.12f);
  return builder.Build("sticker");
}

Model FindMoney(const std::string& name) {
  if (HasWord(name, {"brawl", "token", "tokens"}) && HasWord(name, {"coins", "token", "tokens"}))
    return Amount(name, *Coin(Hex(0xE98A55), Hex(0xA84A2A)));
  if (HasWord(name, {"coin", "coins", "softcash"})) return Amount(name, *Coin());
  if (HasWord(name, {"gem", "gems", "hardcash"})) return Amount(name, *Gem());
  if (HasWord(name, {"trophy", "trophies"})) return Cup();
  if (HasWord(name, {"victory"})) return StarMark(GOLD);
  if (HasWord(name, {"experience", "xp"})) return StarMark(Hex(0x4FB4FF));
  if (HasWord(name, {"vip", "subscription", "crown"})) return Crown();
  return nullptr;
}

Model FindSupply(const std::string& name) {
  if (HasWord(name, {"dna"})) return Dna(ColourOf(name, Hex(0xC071FF)));
  if (HasWord(name, {"dart", "darts"})) return Dart(HasWord(name, {"premium"}));
  if (HasWord(name, {"catalyst"})) {
    return Flask(HasWord(name, {"minor"}) ? Hex(0x4FB4FF) : HasWord(name, {"major"}) ? GOLD : ROSE);
  }
  if (HasWord(name, {"scent"})) {
    return Scent(HasWord(name, {"marsh"})  ? Hex(0x3DBE8B)
                 : HasWord(name, {"rare"}) ? Hex(0x3F9DFF)
                                           : Hex(0xFFB62E));
  }
  if (HasWord(name, {"ticket", "tickets"}))
    return Ticket(HasWord(name, {"hard"})        ? Hex(0xE8405A)
                  : HasWord(name, {"universal"}) ? Hex(0x9A5CF0)
                                                 : Hex(0xF59B1D));
  if (HasWord(name, {"boosts"}))
    return Trio(*Boost("health", false), *Boost("speed", false), *Boost("attack", false));
  const bool isReset = HasWord(name, {"reset"});
  if (HasWord(name, {"boost"}) || (isReset && HasWord(name, {"attack", "health", "speed"})))
    return Boost(name, isReset);
  if (HasWord(name, {"toy", "toys"})) return Toy();
  if (HasWord(name, {"brush", "brushes"})) return Brush();
  if (HasWord(name, {"food", "treats"})) return Apple();
  if (HasWord(name, {"care"})) return Trio(*Toy(), *Brush(), *Apple());
  return nullptr;
}

}  // namespace

Model Find(const std::string& name) {
  // Marks of people, and what creatures do, may be called like goods.
  if (HasWord(name, {"ability", "badge", "emblem", "emote", "passive", "reactive", "title", "unlock"}))
    return nullptr;
  if (HasWord(name, {"odalie"})) return Portrait(ODALIE);
  if (HasWord(name, {"corvin"})) return Portrait(CORVIN);
  if (HasWord(name, {"nyssa"})) return Portrait(NYSSA);
  if (const Model money = FindMoney(name)) return money;
  if (const Model supply = FindSupply(name)) return supply;
  if (HasWord(name, {"empty"})) return HasWord(name, {"nest"}) ? Nest().Build("nest") : nullptr;
  if (HasWord(name, {"incubator", "clutch", "nest", "burrow", "hollow", "chest"}))
    return Clutch(ColourOf(name, HasWord(name, {"vip"}) ? GOLD : Hex(0x8FE3C8)));
  if (HasWord(name, {"gift", "gifts", "welcome", "bundle"})) return Gift();
  if (HasWord(name, {"sticker"})) return Sticker();
  return nullptr;
}

}  // namespace Zal::ItemModels
