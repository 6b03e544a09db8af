#include "fx/effects/vfx_pool.h"

#include <algorithm>

namespace Zal {

Engine::Ref<Engine::SceneObject> VfxPool::Take(const std::string& name, const Engine::SceneObject& creature) {
  auto& free = _free[name];
  const auto found = std::ranges::find_if(
      free, [&creature](const auto& effect) { return effect && effect->Parent() == &creature; });
  if (found == free.end()) return nullptr;
  const Engine::Ref<Engine::SceneObject> effect = *found;
  free.erase(found);
  return effect;
}

void VfxPool::Keep(const std::string& name, Engine::SceneObject& effect) {
  effect.SetActive(false);
  auto& free = _free[name];
  std::erase_if(free, [](const auto& known) { return !known; });
  free.emplace_back(effect);
}

}  // namespace Zal
