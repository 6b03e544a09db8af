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

}  // namespace Zal
