// Darkens the arena while the boss of a raid does something alone: his next round, his fall, his triumph.
#pragma once
#include "engine/core/listeners.h"
#include "fx/lighting/scene_lighting_controller.h"

namespace Zal {

class BattleLighting : public Engine::Component {
 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void Darken();

  Engine::Ref<SceneLightingController> _lighting;
  Engine::Listeners _listeners;
};

}  // namespace Zal
