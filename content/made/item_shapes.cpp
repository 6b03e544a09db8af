#include "content/made/item_shapes.h"

#include <cmath>

namespace Zal::ItemShapes {

using Engine::Colour;
using Engine::Vector2;
using Engine::Vector3;

Colour Lighter(const Colour& colour, float share) { return Lerp(colour, WHITE, share); }
Colour Darker(const Colour& colour, float share) { return Lerp(colour, Engine::Hex(0x1B1030), share); }

Outline Round(float width, float height, int corners) {
  Outline outline;
  for (int i = 0; i < corners; i++) {
    const float angle = 2 * PI * (float(i) + 0.5f) / float(corners);
    outline.push_back({std::sin(angle) * width, std::cos(angle) * height});
  }
  return outline;
}

Outline Star(int points, float radius, float depth) {
  Outline outline;
  for (int i = 0; i < 2 * points; i++) {
    const float angle = PI * float(i) / float(points), reach = i % 2 ? radius * depth : radius;
    outline.push_back({std::sin(angle) * reach, std::cos(angle) * reach});
  }
  return outline;
}

Outline Heart() {
  Outline outline;
  for (int i = 0; i < 48; i++) {
    const float angle = 2 * PI * (float(i) + 0.5f) / 48, sine = std::sin(angle);
    const float height =
        13 * std::cos(angle) - 5 * std::cos(2 * angle) - 2 * std::cos(3 * angle) - std::cos(4 * angle);
    outline.push_back({sine * sine * sine, height / 16 + 0.1f});
  }
  return outline;
}

Outline Bolt() {
  return {{0.28f, 1}, {0.1f, 0.22f}, {0.6f, 0.22f}, {-0.28f, -1}, {-0.08f, -0.16f}, {-0.6f, -0.16f}};
}

Outline ArrowUp() {
  return {{0, 1},          {0.85f, 0.1f},  {0.36f, 0.1f}, {0.36f, -0.9f},
          {-0.36f, -0.9f}, {-0.36f, 0.1f}, {-0.85f, 0.1f}};
}

void AddPiece(Engine::MeshBuilder& builder, const Outline& outline, Vector3 middle, float thickness,
              const Colour& colour, const Colour& rim, float slant) {
  const auto at = [&](size_t corner, float scale, float depth) {
    const Vector2& place = outline[corner % outline.size()];
    return middle + Vector3(place.X * scale, place.Y * scale, depth);
  };
  const float inner = 1 - slant, behind = slant * 0.6f;
  for (size_t i = 0; i < outline.size(); i++) {
    builder.AddFace({middle, at(i, inner, 0), at(i + 1, inner, 0)}, colour);
    builder.AddFace({at(i, inner, 0), at(i, 1, behind), at(i + 1, 1, behind), at(i + 1, inner, 0)}, rim);
    builder.AddFace({at(i, 1, behind), at(i, 1, thickness), at(i + 1, 1, thickness), at(i + 1, 1, behind)},
                    Lerp(rim, {0, 0, 0, 1}, 0.25f));
  }
}

void AddTurned(Engine::MeshBuilder& builder, Vector3 foot, const std::vector<Vector2>& profile,
               const Engine::Skin& skin, int sides) {
  std::vector<Engine::MeshBuilder::Ring> rings;
  for (const Vector2& cut : profile) rings.push_back({foot + Vector3(0, cut.Y, 0), cut.X, cut.X});
  builder.AddTube(rings, skin, sides);
}

void AddRod(Engine::MeshBuilder& builder, const std::vector<Vector3>& places, float radius,
            const Engine::Skin& skin, int sides) {
  std::vector<Engine::MeshBuilder::Ring> rings;
  for (const Vector3& place : places) rings.push_back({place, radius, radius});
  builder.AddTube(rings, skin, sides);
}

void AddBox(Engine::MeshBuilder& builder, Vector3 low, Vector3 high, const Colour& walls) {
  builder.AddBlock(
      {{low.X, low.Y, low.Z}, {high.X, low.Y, low.Z}, {high.X, low.Y, high.Z}, {low.X, low.Y, high.Z}},
      high.Y - low.Y, walls, Lighter(walls, 0.25f));
}

void AddPaw(Engine::MeshBuilder& builder, Vector3 at, float size, const Colour& colour) {
  const Colour rim = Lighter(colour, 0.3f);
  const auto add = [&](float x, float y, float width, float height) {
    AddPiece(builder, Round(width * size, height * size, 20), at + Vector3(x * size, y * size, 0), 0.1f,
             colour, rim, 0.25f);
  };
  add(0, -0.28f, 0.46f, 0.36f);
  add(-0.56f, 0.14f, 0.17f, 0.23f), add(0.56f, 0.14f, 0.17f, 0.23f);
  add(-0.21f, 0.5f, 0.18f, 0.25f), add(0.21f, 0.5f, 0.18f, 0.25f);
}

Group& Group::Add(const Engine::Mesh& part, Vector3 at, Vector3 turn, float scale) {
  const auto first = int32_t(_mesh.Vertices.size());
  const Engine::Quaternion turned = Engine::Quaternion::FromEuler(turn);
  for (const Vector3& corner : part.Vertices) _mesh.Vertices.push_back(at + turned * corner * scale);
  for (const Vector3& normal : part.Normals) _mesh.Normals.push_back(turned * normal);
  _mesh.Colours.insert(_mesh.Colours.end(), part.Colours.begin(), part.Colours.end());
  for (const int32_t corner : part.Triangles) _mesh.Triangles.push_back(first + corner);
  return *this;
}

}  // namespace Zal::ItemShapes
