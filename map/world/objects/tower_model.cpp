#include "map/world/objects/tower_model.h"

#include <cmath>
#include <numbers>

#include "engine/rendering/mesh_builder.h"

namespace Zal {

using Engine::Colour;
using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Skin;
using Engine::Vector3;

namespace {

constexpr int CORNERS = 8;
constexpr float TOP = 27;  // the floor behind the battlements
constexpr Colour STONE = Hex(0xDCD0F2), EDGE = Hex(0x7C5BC4), LIGHT = Hex(0xFFE48A), CLOTH = Hex(0xF05CC8),
                 DOOR = Hex(0x4A3378);

// The directions away from the middle and to its side, and a box that stands there.
class Side {
 public:
  explicit Side(float eighth)
      : _out(std::cos(eighth * ANGLE), 0, std::sin(eighth * ANGLE)), _along(-_out.Z, 0, _out.X) {}

  Vector3 At(float away, float height) const { return _out * away + Vector3(0, height, 0); }
  void AddBox(MeshBuilder& builder, float away, float depth, float halfWidth, float foot, float height,
              const Colour& colour) const {
    const Vector3 near = At(away, foot), far = At(away + depth, foot), side = _along * halfWidth;
    builder.AddBlock({near - side, near + side, far + side, far - side}, height, colour, colour);
  }

 private:
  static constexpr float ANGLE = std::numbers::pi_v<float> / 4;
  Vector3 _out, _along;
};

void AddRing(MeshBuilder& builder, float foot, float height, float below, float above, const Skin& skin) {
  builder.AddTube({{{0, foot, 0}, below, below}, {{0, foot + height, 0}, above, above}}, skin, CORNERS);
}

void AddWalls(MeshBuilder& builder) {
  const Skin edge(EDGE, Hex(0x543A94)), stone(STONE, Hex(0xA28CD0));
  AddRing(builder, 0, 1.2f, 9, 9, stone);
  AddRing(builder, 1.2f, 1.2f, 7.6f, 7.6f, stone);
  AddRing(builder, 2.4f, 19.6f, 5.8f, 4.4f, stone);
  AddRing(builder, 9, 0.9f, 5.7f, 5.7f, edge);
  AddRing(builder, 16, 0.9f, 5.2f, 5.2f, edge);
  AddRing(builder, 21, 3, 4.4f, 6.8f, edge);
  AddRing(builder, 24, TOP - 24, 6.8f, 6.8f, stone);
}

}  // namespace

Engine::Ptr<Engine::Mesh> TowerModel::Tower() {
  MeshBuilder builder;
  AddWalls(builder);
  for (int i = 0; i < CORNERS; i++) {
    const Side side(static_cast<float>(i) + 0.5f);
    side.AddBox(builder, 5.2f, 1.2f, 1.3f, TOP, 2.2f, STONE);
    if (i % 2 == 0) {
      side.AddBox(builder, 4.2f, 0.95f, 0.6f, 11.5f, 3, LIGHT);
      side.AddBox(builder, 5, 0.75f, 1.2f, 2.4f, 4.4f, DOOR);
    } else {
      side.AddBox(builder, 5.6f, 0.85f, 1.4f, 15.5f, 10, CLOTH);
      side.AddBox(builder, 4.4f, 1.05f, 0.6f, 5, 2.6f, LIGHT);
      // They reach for the crystal.
      builder.AddCone(side.At(5.6f, TOP), side.At(4, TOP + 9), 0.9f, Skin(EDGE, DOOR));
    }
  }
  builder.AddShadow({0, 0.5f, 0}, 13);
  return builder.Build("Tower");
}

Engine::Ptr<Engine::Mesh> TowerModel::Crystal() {
  MeshBuilder builder;
  const auto add = [&builder](float size, Vector3 middle) {
    builder.AddTube({{middle - Vector3(0, size * 1.7f, 0), 0.1f, 0.1f},
                     {middle, size, size},
                     {middle + Vector3(0, size * 2, 0), 0.1f, 0.1f}},
                    {Hex(0xFFE3F8), Hex(0xF05CC8)}, 6);
  };
  add(3.2f, {0, TOP + 9, 0});
  for (int i = 0; i < 3; i++) add(0.8f, Side(static_cast<float>(i) * 8 / 3).At(5.2f, TOP + 12));
  return builder.Build("Crystal");
}

// --- Signs

Engine::Ptr<Engine::Mesh> TowerModel::Flame() {
  MeshBuilder builder;
  const auto add = [&builder](float size, Vector3 foot, Skin skin) {
    builder.AddTube({{foot, size * 0.3f, size * 0.3f},
                     {foot + Vector3(0, size, 0), size, size},
                     {foot + Vector3(0, size * 3.2f, 0), 0.05f, 0.05f}},
                    skin, CORNERS);
  };
  add(3.4f, {0, TOP + 4, 0}, {Hex(0xFFC83D), Hex(0xF0642C)});
  for (int i = 0; i < 3; i++)
    add(1.5f, Side(static_cast<float>(i) * 8 / 3).At(3.4f, TOP + 3), {Hex(0xFFE48A), Hex(0xF0642C)});
  return builder.Build("Flame");
}

Engine::Ptr<Engine::Mesh> TowerModel::Thorns() {
  MeshBuilder builder;
  const Vector3 middle(0, TOP + 10, 0);
  const Skin green = {Hex(0x9BE85A), Hex(0x3C7A34)};
  builder.AddBall(middle, {3, 3, 3}, green);
  for (int i = 0; i < CORNERS; i++) {
    const float height = i % 2 ? 2 : -2;
    const Side side(static_cast<float>(i));
    builder.AddCone(side.At(2, middle.Y), side.At(6.5f, middle.Y + height), 0.9f, green);
  }
  return builder.Build("Thorns");
}

Engine::Ptr<Engine::Mesh> TowerModel::Egg() {
  MeshBuilder builder;
  const Vector3 foot(0, TOP + 5, 0);
  builder.AddTube({{foot, 0.4f, 0.4f},
                   {foot + Vector3(0, 1.4f, 0), 2.8f, 2.8f},
                   {foot + Vector3(0, 3.6f, 0), 3.4f, 3.4f},
                   {foot + Vector3(0, 6.6f, 0), 2.4f, 2.4f},
                   {foot + Vector3(0, 8.6f, 0), 0.4f, 0.4f}},
                  {Hex(0xFFF6DC), Hex(0xE8B86A)}, 12);
  return builder.Build("Egg");
}

Engine::Ptr<Engine::Mesh> TowerModel::Drop() {
  MeshBuilder builder;
  const Vector3 foot(0, TOP + 5, 0);
  builder.AddTube({{foot, 0.6f, 0.6f},
                   {foot + Vector3(0, 1.5f, 0), 3, 3},
                   {foot + Vector3(0, 3.4f, 0), 3.2f, 3.2f},
                   {foot + Vector3(0, 10, 0), 0.05f, 0.05f}},
                  {Hex(0xBFF2FF), Hex(0x2C8CE0)}, 12);
  return builder.Build("Drop");
}

Engine::Ptr<Engine::Mesh> TowerModel::CalmLight() {
  MeshBuilder builder;
  builder.AddDisc({0, 0.7f, 0}, 17, Hex(0xC9B4FF, 0.75f), Hex(0xC9B4FF, 0), 32);
  return builder.Build("Calm light");
}

Engine::Ptr<Engine::Mesh> TowerModel::RisingSparks() {
  MeshBuilder builder;
  builder.AddDisc({0, 0.7f, 0}, 17, Hex(0xFFC23C, 0.85f), Hex(0xFFC23C, 0), 32);
  for (int i = 0; i < 16; i++) {
    const Vector3 spark = Side(static_cast<float>(i) * 1.5f)
                              .At(9.5f + static_cast<float>(i % 3), 2 + static_cast<float>(i) * 1.6f);
    builder.AddBall(spark, {0.55f, 0.9f, 0.55f}, {Hex(0xFFF3B0), Hex(0xFFB52E)}, 5);
  }
  return builder.Build("Rising sparks");
}

}  // namespace Zal
