#include "ui/widgets/tooltip_manager.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {

// One for each world.
struct CurrentTooltip {
  Engine::Ref<Engine::SceneObject> Object;
};

}  // namespace

Engine::Ref<Engine::SceneObject>& TooltipManager::Current() {
  return Engine::World::Current().Get<CurrentTooltip>().Object;
}

void TooltipManager::ShowTooltip(Engine::SceneObject& original, Engine::SceneObject& parent) {
  if (IsTooltipShown()) return LogWrapper::LogError("A tooltip is already displayed!");
  Current() = Engine::Instantiate(original, &parent);
}

void TooltipManager::HideTooltip() {
  if (!IsTooltipShown()) return LogWrapper::LogError("No tooltip found to hide!");
  Engine::World::Current().Destroy(*std::exchange(Current(), nullptr));
}

}  // namespace Zal
