#include "fx/effects/vfx_pool.h"

namespace Zal {

Engine::Ref<Engine::SceneObject> VfxPool::Take(const std::string& name) {
  auto& free = _free[name];
  while (!free.empty()) {
    const Engine::Ref<Engine::SceneObject> effect = free.back();
    free.pop_back();
    if (effect) return effect;
  }
  return nullptr;
}

void VfxPool::Keep(const std::string& name, Engine::SceneObject& effect) {
  effect.SetActive(false);
  auto& free = _free[name];
  std::erase_if(free, [](const auto& known) { return !known; });
  free.emplace_back(effect);
}

}  // namespace Zal
