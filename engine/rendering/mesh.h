// The shape of a model: its corners with what belongs to each, and the triangles between them. Shared by all
// that draw it.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "engine/math/vector.h"

namespace Engine {

class Mesh : public Object {
 public:
  Mesh() = default;
  explicit Mesh(std::string name) : Name(std::move(name)) {}

  std::string Name;
  std::vector<Vector3> Vertices;
  // Either empty or one for each vertex. A creature has texture coordinates only for its fur, which comes first.
  std::vector<Vector3> Normals;
  std::vector<Vector4> Tangents;
  std::vector<Colour> Colours;
  std::vector<Vector2> TextureCoordinates[4];
  // For models that bones move: the bone of each vertex, and where the bones stand while the model is as
  // given here. They are upright then, and as large as the model.
  std::vector<int16_t> Bones;
  std::vector<Vector3> BonePlaces;
  // Three vertices each.
  std::vector<int32_t> Triangles;
  // So many of these, from the first on, belong to closed bodies and turn clockwise for whoever sees them from
  // outside. Nobody sees them from within.
  size_t ClosedTriangles = 0;

  // A ball around all vertices, for those who want to know what is out of sight; without a radius, nobody has
  // measured.
  Vector3 Middle;
  float Radius = 0;
};

}  // namespace Engine
