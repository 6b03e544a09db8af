#include "map/drone/drone_land.h"

#include <iterator>
#include <numbers>

#include "engine/math/places.h"
#include "engine/rendering/mesh_builder.h"

namespace Zal {

namespace {

using Engine::AtAngle;
using Engine::GOLDEN_ANGLE;
using Engine::Hex;
using Engine::Lerp;
using Engine::MeshBuilder;
using Engine::Spread;
using Engine::Vector3;

const DroneLandColours LANDS[] = {
    {Hex(0x86BE58), Hex(0xA4D06A), Hex(0xFFE27A), Hex(0x4C9447), Hex(0x7A5638), Hex(0xA9A498), Hex(0x7FB38C),
     Hex(0x4E9FE3), Hex(0xD8EFF7)},
    {Hex(0x9DB35A), Hex(0xC4C46C), Hex(0xF3A6C8), Hex(0x7C9440), Hex(0x80583A), Hex(0xB0A184), Hex(0xA8B98A),
     Hex(0x5EA8DC), Hex(0xF6EBD0)},
    {Hex(0x5FA878), Hex(0x7CC090), Hex(0xF2F5FF), Hex(0x2F7F63), Hex(0x5E5044), Hex(0x8E9CA6), Hex(0x6FA3A6),
     Hex(0x5A94D6), Hex(0xDCEBF5)},
};

constexpr int SECTORS = 12, SQUARES = 4;
constexpr float SQUARE = 32;  // metres

void AddTree(MeshBuilder& builder, Vector3 foot, float size, const DroneLandColours& colours) {
  builder.AddCone(foot, foot + Vector3(0, size * 3, 0), size * 0.2f, colours.Trunk, 5);
  for (int layer = 0; layer < 3; layer++) {
    const Vector3 low = foot + Vector3(0, size * (1 + float(layer) * 0.95f), 0);
    const Engine::Colour light = Lerp(colours.Tree, {1, 1, 0.7f, 1}, 0.13f * float(layer));
    builder.AddCone(low, low + Vector3(0, size * 1.8f, 0), size * (1.2f - float(layer) * 0.27f),
                    {light, colours.Tree}, 7);
  }
}

void AddRoundTree(MeshBuilder& builder, Vector3 foot, float size, const DroneLandColours& colours) {
  builder.AddCone(foot, foot + Vector3(0, size * 3, 0), size * 0.24f, colours.Trunk, 5);
  const Engine::Colour light = Lerp(colours.Tree, {1, 1, 0.6f, 1}, 0.28f);
  builder.AddBall(foot + Vector3(0, size * 2.9f, 0), Vector3(1.25f, 1.15f, 1.25f) * size,
                  {light, colours.Tree}, 8);
}

// The wood grows from the meadow's edge outwards.
void AddWood(MeshBuilder& builder, int sector, const DroneLandColours& colours) {
  constexpr int TREES = 26;
  constexpr float DEPTH = 46, WIDTH = 2 * std::numbers::pi_v<float> / SECTORS;
  for (int i = 0; i < TREES; i++) {
    const int number = sector * TREES + i;
    const float angle = (float(sector) + Spread(number, 0.618034f)) * WIDTH,
                depth = Spread(number, 0.754878f), size = 1.5f + 1.3f * Spread(number, 0.569840f);
    const Vector3 foot = AtAngle(angle, DroneLand::MEADOW + 2 + depth * DEPTH);
    if (number % 3 == 0) {
      AddRoundTree(builder, foot, size, colours);
    } else {
      AddTree(builder, foot, size, colours);
    }
  }
}

void AddHills(MeshBuilder& builder, const DroneLandColours& colours) {
  for (int i = 0; i < 14; i++) {
    const float size = 26 + 16 * Spread(i, 0.618034f);
    builder.AddBall(AtAngle(float(i) * 0.4488f, 190) - Vector3(0, 6, 0), {size * 1.7f, size, size * 1.2f},
                    {Lerp(colours.Hill, colours.Haze, 0.25f), colours.Hill}, 10);
  }
}

// How lush the meadow is at a place, from -1 to 1: it changes within a few metres.
float LushAt(Vector3 place) {
  const float x = place.X * 0.4f, z = (place.Z - 8) * 0.4f;
  return 0.5f * (std::sin(x + 1.7f * std::sin(z * 0.7f)) + std::sin(z * 1.3f - 1.4f * std::cos(x * 0.6f)));
}

// Broad blades that bend outwards, darker at their foot.
void AddGrass(MeshBuilder& builder, Vector3 foot, float size, const DroneLandColours& colours) {
  constexpr int BLADES = 5;
  for (int blade = 0; blade < BLADES; blade++) {
    const float angle = float(blade) * GOLDEN_ANGLE + foot.X, height = size * (blade % 2 ? 0.7f : 1);
    const Vector3 root = foot + AtAngle(angle, size * 0.2f), side = AtAngle(angle + 1.57f, size * 0.17f);
    builder.AddPlate({root + AtAngle(angle, size * 0.5f) + Vector3(0, height, 0), root - side, root + side},
                     Lerp(colours.Meadow, {1, 1, 0.7f, 1}, 0.2f), Lerp(colours.Grass, colours.Tree, 0.55f));
  }
}

void AddFlower(MeshBuilder& builder, Vector3 foot, const DroneLandColours& colours) {
  const Vector3 side(0.03f, 0, 0), up(0, 0.42f, 0);
  builder.AddPlate({foot - side, foot + side, foot + up}, colours.Tree);
  builder.AddDisc(foot + up, 0.2f, Lerp(colours.Flower, {1, 0.8f, 0.3f, 1}, 0.5f), colours.Flower, 5);
}

// They lie flat, darker on light ground and lighter on dark.
void AddLeaves(MeshBuilder& builder, Vector3 place, float lush, const DroneLandColours& colours) {
  const Engine::Colour colour =
      lush > 0 ? Lerp(colours.Meadow, colours.Grass, 0.4f) : Lerp(colours.Grass, colours.Tree, 0.25f);
  for (int leaf = 0; leaf < 3; leaf++) {
    const float angle = float(leaf) * 2.1f + place.X;
    const Vector3 root = place + AtAngle(angle, 0.06f) + Vector3(0, 0.02f, 0);
    builder.AddPlate({root, root + AtAngle(angle - 0.6f, 0.15f), root + AtAngle(angle, 0.24f),
                      root + AtAngle(angle + 0.6f, 0.15f)},
                     colour);
  }
}

// What grows on the meadow is low, so that nothing hides the creature: grass where it is lush, flowers and stones
// between.
void AddFlowersAndStones(MeshBuilder& builder, const DroneLandColours& colours) {
  for (int i = 0; i < 210; i++) {
    const Vector3 place = AtAngle(float(i) * GOLDEN_ANGLE, std::sqrt(float(i) + 2) * 4);
    if (i % 7 == 0) {
      const float size = 0.35f + 0.5f * Spread(i, 0.618034f);
      builder.AddBall(place, {size * 1.3f, size, size * 1.1f},
                      {Lerp(colours.Stone, {1, 1, 1, 1}, 0.2f), colours.Stone}, 6);
    } else {
      for (int k = 0; k < 3; k++)
        AddFlower(builder, place + AtAngle(float(k) * 2.1f + place.X, 0.6f), colours);
    }
  }
}
// One of the squares into which it is cut, so that those behind the drone cost nothing.
void AddMeadow(MeshBuilder& builder, int column, int row, const DroneLandColours& colours) {
  for (int i = 0; i < 1900; i++) {
    const Vector3 place = AtAngle(float(i) * GOLDEN_ANGLE, std::sqrt(float(i) + 2) * 1.4f);
    const float lush = LushAt(place);
    const auto square = [](float where) { return int(std::floor(where / SQUARE)) + SQUARES / 2; };
    if (square(place.X) != column || square(place.Z) != row) continue;
    AddLeaves(builder, place + AtAngle(float(i), 0.9f), lush, colours);
    if (lush < 0 && i % 2) continue;
    AddGrass(builder, place, 0.4f + 0.25f * Spread(i, 0.754878f) + 0.35f * std::max(lush, 0.0f), colours);
  }
}

// The meadow is a grid with a colour for each corner, and lies in rings, each of which takes on the haze of its
// distance.
void AddGround(MeshBuilder& builder, const DroneLandColours& colours) {
  constexpr int SIDES = 24;
  constexpr float RINGS[] = {62, 90, 130, 260}, CELL = 3, HALF = 63;
  for (size_t ring = 1; ring < std::size(RINGS); ring++) {
    for (int side = 0; side < SIDES; side++) {
      const float from = 2 * std::numbers::pi_v<float> * float(side) / SIDES,
                  to = 2 * std::numbers::pi_v<float> * float(side + 1) / SIDES;
      builder.AddPlate({AtAngle(from, RINGS[ring - 1]), AtAngle(from, RINGS[ring]), AtAngle(to, RINGS[ring]),
                        AtAngle(to, RINGS[ring - 1])},
                       colours.Grass);
    }
  }
  for (float x = -HALF; x < HALF; x += CELL) {
    for (float z = -HALF; z < HALF; z += CELL)
      builder.AddPlate({{x, 0, z}, {x, 0, z + CELL}, {x + CELL, 0, z + CELL}, {x + CELL, 0, z}},
                       colours.Grass);
  }
}

void PaintGround(Engine::Mesh& ground, const DroneLandColours& colours) {
  const Engine::Colour shade = Lerp(colours.Grass, colours.Tree, 0.6f),
                       light = Lerp(colours.Meadow, {1, 1, 0.6f, 1}, 0.15f);
  for (size_t i = 0; i < ground.Vertices.size(); i++) {
    const float lush = LushAt(ground.Vertices[i]),
                near = Engine::Clamp01((DroneLand::MEADOW - ground.Vertices[i].Length()) / 20);
    ground.Colours[i] = Lerp(colours.Grass, lush > 0 ? shade : light, std::abs(lush) * near);
  }
}

}  // namespace

DroneLandColours DroneLandColours::Draw(Engine::Random& random) {
  return LANDS[random.Range(0, int32_t(std::size(LANDS)))];
}

std::vector<Engine::Ptr<Engine::Mesh>> MakeDroneLand(const DroneLandColours& colours) {
  std::vector<Engine::Ptr<Engine::Mesh>> parts;
  const auto add = [&parts](const char* name, auto fill) {
    MeshBuilder builder;
    fill(builder);
    parts.push_back(builder.Build(name));
  };
  add("Ground", [&](MeshBuilder& builder) { AddGround(builder, colours); });
  PaintGround(*parts.back(), colours);
  add("Hills", [&](MeshBuilder& builder) { AddHills(builder, colours); });
  for (int sector = 0; sector < SECTORS; sector++)
    add("Wood", [&](MeshBuilder& builder) { AddWood(builder, sector, colours); });
  add("Flowers", [&](MeshBuilder& builder) { AddFlowersAndStones(builder, colours); });
  for (int square = 0; square < SQUARES * SQUARES; square++) {
    add("Meadow",
        [&](MeshBuilder& builder) { AddMeadow(builder, square % SQUARES, square / SQUARES, colours); });
    // Grass is as bright as the ground on which it grows.
    for (Vector3& normal : parts.back()->Normals) normal = {0, 1, 0};
  }
  return parts;
}

}  // namespace Zal
