// A mesh that knows other shapes of itself. A SkinnedRenderer takes on each as far as its ShapeWeights say.
#pragma once
#include <algorithm>

#include "engine/rendering/mesh.h"

namespace Engine {

class ShapedMesh final : public Mesh {
 public:
  using Mesh::Mesh;

  // For each shape, how far each vertex is from where it stands here.
  std::vector<std::vector<Vector3>> Shapes;

  // The weights go from 0 to 100.
  Ptr<Mesh> With(const std::vector<float>& weights) const {
    const auto shaped = New<Mesh>(*this);
    for (size_t shape = 0; shape < std::min(weights.size(), Shapes.size()); shape++) {
      const size_t count = std::min(Shapes[shape].size(), shaped->Vertices.size());
      for (size_t i = 0; i < count; i++) shaped->Vertices[i] += Shapes[shape][i] * (weights[shape] / 100);
    }
    return shaped;
  }
};

}  // namespace Engine
