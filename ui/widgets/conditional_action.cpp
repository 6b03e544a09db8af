#include "ui/widgets/conditional_action.h"

#include <algorithm>

#include "data/framework/running_game.h"

namespace Zal {

void ConditionalToggle::OnPointerClick(const Engine::PointerEvent& event) {
  const auto actions = Owner().GetAll<ConditionalAction>();
  const auto applies = [](const auto& action) { return action->CanExecute(); };
  const auto first = std::ranges::find_if(actions, applies);
  if (IsActiveAndEnabled() && IsInteractable() && first != actions.end()) {
    (*first)->Execute();
    if (RunningGame::Current().IsTutorialComplete()) return;
  }
  Toggle::OnPointerClick(event);
}

}  // namespace Zal
