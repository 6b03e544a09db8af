// Draws something of the scene with materials. Those that come from assets are shared: Materials() hands out
// copies of this renderer's own, which others don't see, and SharedMaterials the ones that all use.
#pragma once
#include <vector>

#include "engine/rendering/material.h"
#include "engine/rendering/sorting_layer.h"
#include "engine/scene/component.h"

namespace Engine {

enum class ShadowCasting { Off, On, TwoSided, ShadowsOnly };

class Renderer : public Component, public Sorted {
 public:
  void Describe(Fields& fields) override {
    fields("_materials", SharedMaterials);
    fields("_shadowCasting", Shadows);
  }

  std::vector<Ptr<Engine::Material>> SharedMaterials;
  ShadowCasting Shadows = ShadowCasting::On;

  // This renderer's own first material: a copy of the shared one, made when it is first asked for.
  Engine::Material& Material();
  const std::vector<Ptr<Engine::Material>>& Materials();
  void SetMaterial(Ptr<Engine::Material> material);

 private:
  std::vector<Ptr<Engine::Material>> _own;
};

// Draws a model that bones move.
class SkinnedRenderer : public Renderer {
 public:
  void Describe(Fields& fields) override {
    fields("_bones", Bones);
    Renderer::Describe(fields);
  }
  std::vector<Ref<SceneObject>> Bones;
};

}  // namespace Engine
