// A light of the scene, as plain state.
#pragma once
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace Engine {

enum class LightShadows { None, Hard, Soft };

class Light : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("_color", Colour);
    fields("_intensity", Intensity);
    fields("_range", Range);
    fields("_shadows", Shadows);
  }

  Engine::Colour Colour;
  float Intensity = 1;
  float Range = 10;
  LightShadows Shadows = LightShadows::None;
};

}  // namespace Engine
