// Effects that come often are kept hidden when they are over, and used again: world.Get<VfxPool>(). Those of a creature go
// with it.
#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scene/scene_object.h"

namespace Zal {

class VfxPool {
 public:
  // One that is free, still hidden where it was last seen; or none.
  Engine::Ref<Engine::SceneObject> Take(const std::string& name);
  void Keep(const std::string& name, Engine::SceneObject& effect);

 private:
  std::unordered_map<std::string, std::vector<Engine::Ref<Engine::SceneObject>>> _free;
};

}  // namespace Zal
