#include "ui/widgets/tooltip_manager.h"

#include "core/logging/log_wrapper.h"
#include "ui/shell/open_panel.h"

namespace Zal {

namespace {

// One for each world.
struct CurrentTooltip {
  Engine::Ref<Engine::SceneObject> Object;
};

// The back button hides the tooltip on which this lies.
class ShownTooltip : public Engine::Component {
  void OnEnabled() override {
    _open = OpenPanel([] {
      if (TooltipManager::IsTooltipShown()) TooltipManager::HideTooltip();
    });
  }
  void OnDisabled() override { _open = {}; }

  OpenPanel _open;
};

}  // namespace

Engine::Ref<Engine::SceneObject>& TooltipManager::Current() {
  return Engine::World::Current().Get<CurrentTooltip>().Object;
}

void TooltipManager::ShowTooltip(Engine::SceneObject& original, Engine::SceneObject& parent) {
  if (IsTooltipShown()) return LogWrapper::LogError("A tooltip is already displayed!");
  Current() = Engine::Instantiate(original, &parent);
  Current()->Add<ShownTooltip>();
}

void TooltipManager::HideTooltip() {
  if (!IsTooltipShown()) return LogWrapper::LogError("No tooltip found to hide!");
  Engine::World::Current().Destroy(*std::exchange(Current(), nullptr));
}

}  // namespace Zal
