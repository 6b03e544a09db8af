// Birds that circle over the town, wherever the player is.
#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace Zal {

class Flock : public Engine::Component {
 private:
  void OnCreated() override;
  void OnFrame() override;

  std::vector<Engine::Ref<Engine::SceneObject>> _birds;
};

}  // namespace Zal
