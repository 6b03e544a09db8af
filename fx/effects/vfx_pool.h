// Effects that come often are kept hidden when they are over, and used again on the same creature, to which they have been
// suited: world.Get<VfxPool>(). They go with it.
#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scene/scene_object.h"

namespace Zal {

class VfxPool {
 public:
  // One of this creature's that is free, still hidden; or none.
  Engine::Ref<Engine::SceneObject> Take(const std::string& name, const Engine::SceneObject& creature);
  void Keep(const std::string& name, Engine::SceneObject& effect);

 private:
  std::unordered_map<std::string, std::vector<Engine::Ref<Engine::SceneObject>>> _free;
};

}  // namespace Zal
