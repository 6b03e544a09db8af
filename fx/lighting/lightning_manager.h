// A thunderstorm over a scene: now and then a bolt strikes behind its middle, and lights up the land.
#pragma once
#include "engine/rendering/sprite_renderer.h"
#include "fx/lighting/scene_lighting_controller.h"

namespace Zal {

class LightningManager : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

 private:
  void OnCreated() override;
  void OnEnabled() override { Start(Storm()); }
  Engine::Routine Storm();
  void Strike();

  int32_t _randomTimeMin = 4, _randomTimeMax = 12;  // seconds
  Engine::Ref<Engine::LineRenderer> _light;
  Engine::Ref<SceneLightingController> _lighting;
};

}  // namespace Zal
