#include "base/toolbox/scene_extensions.h"

#include "engine/animation/animator.h"
#include "engine/scene/scene_object.h"

namespace Orvex {

Engine::Ref<Engine::SceneObject> FindObject(Engine::SceneObject& parent, std::string_view name) {
  if (parent.Name() == name) return parent;
  for (Engine::SceneObject* child : parent.Children()) {
    if (const Engine::Ref<Engine::SceneObject> found = FindObject(*child, name)) return found;
  }
  return nullptr;
}

bool IsStateRunning(const Engine::Animator& animator, const std::string& state) {
  return animator.IsIn(state) && animator.NormalisedTime() < 1;
}

Engine::Routine WaitForStateEnd(Engine::Ref<Engine::Animator> animator, std::string state) {
  while (animator && IsStateRunning(*animator, state)) co_await Engine::NextFrame();
}

}  // namespace Orvex
