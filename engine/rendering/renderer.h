// Draws something of the scene with materials. Those that come from assets are shared with others: before one
// is changed for this renderer alone, Material and Materials put a copy in its place.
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
    fields("_receivesShadows", ReceivesShadows);
  }

  // What it draws with now.
  std::vector<Ptr<Engine::Material>> SharedMaterials;
  ShadowCasting Shadows = ShadowCasting::On;
  bool ReceivesShadows = true;

  // The main colour of the first material, white when nothing says any.
  Colour Tint() const;

  // The first material, a new one when there is none, and all of them, as this renderer's own.
  Engine::Material& Material();
  const std::vector<Ptr<Engine::Material>>& Materials();
  // Puts this very material in the first place, as its own.
  void SetMaterial(Ptr<Engine::Material> material);

 private:
  // In each place the material that is this renderer's own, whether or not it still draws with it.
  std::vector<Ptr<Engine::Material>> _own;
};

}  // namespace Engine
