// Draw models: a stiff one, or one that bones move.
#pragma once
#include <vector>

#include "engine/rendering/mesh.h"
#include "engine/rendering/renderer.h"

namespace Engine {

class MeshRenderer final : public Renderer {
 public:
  void Describe(Fields& fields) override {
    fields("_mesh", Mesh);
    Renderer::Describe(fields);
  }
  Ptr<Engine::Mesh> Mesh;
};

class SkinnedRenderer final : public Renderer {
 public:
  void Describe(Fields& fields) override {
    fields("_mesh", Mesh);
    fields("_bones", Bones);
    fields("_shapeWeights", ShapeWeights);
    Renderer::Describe(fields);
  }
  Ptr<Engine::Mesh> Mesh;
  // In the order of the mesh's own; it is drawn where they are.
  std::vector<Ref<SceneObject>> Bones;
  // How far the model takes on each of its other shapes, from 0 to 100.
  std::vector<float> ShapeWeights;
};

}  // namespace Engine
