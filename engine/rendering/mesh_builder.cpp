#include "engine/rendering/mesh_builder.h"

#include <numbers>

namespace Engine {

int32_t MeshBuilder::AddCorner(Vector3 place, Vector3 normal, const Colour& colour, int bone) {
  _mesh.Vertices.push_back(place);
  _mesh.Normals.push_back(normal);
  _mesh.Colours.push_back(colour);
  _mesh.Bones.push_back(static_cast<int16_t>(bone < 0 ? Bone : bone));
  return static_cast<int32_t>(_mesh.Vertices.size()) - 1;
}

void MeshBuilder::AddTube(const std::vector<Ring>& rings, const Skin& skin, int sides) {
  const auto first = static_cast<int32_t>(_mesh.Vertices.size());
  const int count = static_cast<int>(rings.size());
  // The first ring's top is up, or in front when the tube begins upright; the others follow the tube's bends.
  const Vector3 start = (rings[1].Middle - rings[0].Middle).Normalised();
  Vector3 top = std::abs(start.Y) > 0.7f ? Vector3(0, 0, 1) : Vector3(0, 1, 0);
  for (int i = 0; i < count; i++) {
    const Ring& before = rings[std::max(i - 1, 0)];
    const Ring& after = rings[std::min(i + 1, count - 1)];
    const Vector3 along = (after.Middle - before.Middle).Normalised();
    const Vector3 side = top.Cross(along).Normalised();
    top = along.Cross(side);
    const float length = std::max((after.Middle - before.Middle).Length(), 1e-4f);
    const float slope = (before.Width + before.Height - after.Width - after.Height) / 2 / length;
    for (int k = 0; k < sides; k++) {
      const float angle = 2 * std::numbers::pi_v<float> * k / sides;
      const Vector3 out = side * std::cos(angle) + top * std::sin(angle);
      const Vector3 place = rings[i].Middle + side * (rings[i].Width * std::cos(angle)) +
                            top * (rings[i].Height * std::sin(angle));
      const Vector3 normal = (out + along * slope).Normalised();
      AddCorner(place, normal, Lerp(skin.Below, skin.Above, 0.6f + normal.Y * 0.8f), rings[i].Bone);
    }
  }
  const auto addTriangle = [this](int32_t a, int32_t b, int32_t c) {
    _closed.insert(_closed.end(), {a, b, c});
  };
  for (int i = 0; i + 1 < count; i++) {
    for (int k = 0; k < sides; k++) {
      const int32_t here = first + i * sides + k, next = first + i * sides + (k + 1) % sides;
      addTriangle(here, next, here + sides);
      addTriangle(next, next + sides, here + sides);
    }
  }
  for (int k = 1; k + 1 < sides; k++) {
    addTriangle(first, first + k + 1, first + k);
    const int32_t last = first + (count - 1) * sides;
    addTriangle(last, last + k, last + k + 1);
  }
}

void MeshBuilder::AddBall(Vector3 middle, Vector3 radii, const Skin& skin, int sides) {
  std::vector<Ring> rings;
  const int cuts = sides / 2 + 1;
  for (int i = 0; i < cuts; i++) {
    const float angle = std::numbers::pi_v<float> * (i + 0.15f) / (cuts - 0.7f);
    const float size = std::sin(angle);
    rings.push_back({middle + Vector3(0, 0, -radii.Z * std::cos(angle)), radii.X * size, radii.Y * size});
  }
  AddTube(rings, skin, sides);
}

void MeshBuilder::AddCone(Vector3 foot, Vector3 tip, float radius, const Skin& skin, int sides) {
  AddTube({{foot, radius, radius},
           {Lerp(foot, tip, 0.6f), radius * 0.5f, radius * 0.5f},
           {tip, radius * 0.05f, radius * 0.05f}},
          skin, sides);
}

void MeshBuilder::AddPlate(const std::vector<Vector3>& corners, const Colour& first, const Colour& others) {
  const Vector3 normal = (corners[1] - corners[0]).Cross(corners[2] - corners[0]).Normalised();
  const Vector3 up = normal.Y < 0 ? -normal : normal;
  const int32_t start = AddCorner(corners[0], up, first);
  for (size_t i = 1; i < corners.size(); i++) AddCorner(corners[i], up, others);
  for (int32_t i = 1; i + 1 < int32_t(corners.size()); i++) AddTriangle(start, start + i, start + i + 1);
}

void MeshBuilder::AddFace(const std::vector<Vector3>& corners, const Colour& colour) {
  const Vector3 normal = (corners[1] - corners[0]).Cross(corners[2] - corners[0]).Normalised();
  const auto start = static_cast<int32_t>(_mesh.Vertices.size());
  for (const Vector3& corner : corners) AddCorner(corner, normal, colour);
  for (int32_t i = 1; i + 1 < int32_t(corners.size()); i++)
    _closed.insert(_closed.end(), {start, start + i, start + i + 1});
}

void MeshBuilder::AddBlock(const std::vector<Vector3>& outline, float height, const Colour& walls,
                           const Colour& roof) {
  const Vector3 up(0, height, 0);
  std::vector<Vector3> top;
  Vector3 middle;
  for (const Vector3& corner : outline) {
    top.push_back(corner + up);
    middle += corner / float(outline.size());
  }
  for (size_t i = 0; i < outline.size(); i++) {
    const Vector3 &here = outline[i], &next = outline[(i + 1) % outline.size()];
    Vector3 out = (next - here).Cross(up).Normalised();
    const bool isTurned = out.Dot(here - middle) < 0;
    if (isTurned) out = -out;
    // Darker towards the ground.
    const Colour foot{walls.R * 0.7f, walls.G * 0.7f, walls.B * 0.75f, 1};
    const int32_t start = AddCorner(here, out, foot);
    AddCorner(next, out, foot), AddCorner(next + up, out, walls), AddCorner(here + up, out, walls);
    const int32_t second = isTurned ? 3 : 1, last = 4 - second;
    _closed.insert(_closed.end(), {start, start + second, start + 2, start, start + 2, start + last});
  }
  AddPlate(top, roof);
}

void MeshBuilder::AddDisc(Vector3 middle, float radius, const Colour& inside, const Colour& rim, int sides) {
  std::vector<Vector3> corners{middle};
  for (int i = 0; i <= sides; i++) {
    const float angle = 2 * std::numbers::pi_v<float> * i / sides;
    corners.push_back(middle + Vector3(std::cos(angle), 0, std::sin(angle)) * radius);
  }
  AddPlate(corners, inside, rim);
}

Ptr<Mesh> MeshBuilder::Build(std::string name, std::vector<Vector3> bonePlaces) {
  _mesh.Name = std::move(name);
  _mesh.BonePlaces = std::move(bonePlaces);
  if (_mesh.BonePlaces.empty()) _mesh.Bones.clear();
  _mesh.ClosedTriangles = _closed.size() / 3;
  _mesh.Triangles.insert(_mesh.Triangles.begin(), _closed.begin(), _closed.end());
  _closed.clear();
  for (const Vector3& corner : _mesh.Vertices) _mesh.Middle += corner / float(_mesh.Vertices.size());
  for (const Vector3& corner : _mesh.Vertices)
    _mesh.Radius = std::max(_mesh.Radius, (corner - _mesh.Middle).Length());
  return New<Mesh>(std::exchange(_mesh, Mesh()));
}

}  // namespace Engine
