// What is in the sky over the town: clouds that drift by day, stars and the moon at night. It moves with the eye, behind
// everything else.
#pragma once
#include "engine/scene/component.h"
#include "engine/scene/ref.h"

namespace Zal {

class TownSky : public Engine::Component {
 public:
  enum class Time { Day, Night };
  void Show(Time time);

 private:
  void OnLateFrame() override;

  Engine::Ref<Engine::SceneObject> _lights;
};

}  // namespace Zal
