// Darkens the arena while the boss of a raid does something alone: his next round, his fall, his triumph.
#pragma once
#include "fx/lighting/scene_lighting_controller.h"

namespace Zal {

class BattleLighting : public Engine::Component {
 private:
  void OnEnabled() override;
  void Darken();

  Engine::Ref<SceneLightingController> _lighting;
};

}  // namespace Zal
