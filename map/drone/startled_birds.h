// Birds that peck around the creature, until it gets faster for the first time: then they fly up and away.
#pragma once
#include <vector>

#include "engine/core/listeners.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace Zal {

class StartledBirds : public Engine::Component {
 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnDestroyed() override { _listeners.Clear(); }
  void FlyAway();

  std::vector<Engine::Ref<Engine::SceneObject>> _birds;
  Engine::Ref<Engine::SceneObject> _song;
  float _flight = -1;  // seconds since they left; below 0: they sit
  Engine::Listeners _listeners;
};

}  // namespace Zal
