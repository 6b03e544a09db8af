#include "ui/battle/tutorial/tutorial_elements.h"

#include <algorithm>

#include "base/toolbox/scene_extensions.h"
#include "battle/match/match_controller.h"
#include "ui/battle/battle_ui_controller.h"
#include "ui/battle/tooltips/creature_tool_tip.h"

namespace Zal {

namespace {

using Element = TutorialElements::Element;
using SlotMode = AbilitySlotController::SlotMode;

bool IsOfPlayer(Element bar) {
  return bar == Element::PlayerActionBar || bar == Element::PlayerCloseDinoHpBar ||
         bar == Element::PlayerOpenDinoHpBar;
}

int32_t PlaceAfter(Element first, Element element) {
  return static_cast<int32_t>(element) - static_cast<int32_t>(first);
}

template <class T>
Engine::Ref<Engine::SceneObject> FindAt(const BattleUiController& interface, int32_t place) {
  const auto all = interface.Owner().GetAllBelow<T>();
  return place < std::ssize(all) ? Engine::Ref<Engine::SceneObject>(all[place]->Owner()) : nullptr;
}

}  // namespace

Element TutorialElements::At(Element first, int32_t place) {
  return Element(static_cast<int32_t>(first) + place);
}

bool TutorialElements::IsCard(Element element) {
  return element >= Element::DinoSwap1 && element <= Element::DinoSwap4;
}

bool TutorialElements::IsTooltip(Element element) {
  return element == Element::PlayerCloseDinoHpBar || element == Element::OpponentCloseDinoHpBar;
}

bool TutorialElements::AreOneBar(Element one, Element other) {
  const auto isBar = [](Element element) {
    return element >= Element::PlayerActionBar && !IsTooltip(element);
  };
  return isBar(one) && isBar(other) && IsOfPlayer(one) == IsOfPlayer(other);
}

Engine::Ref<Engine::SceneObject> TutorialElements::Find(Element element) const {
  if (!_interface || element <= Element::None) return nullptr;
  if (IsCard(element)) return FindAt<CardSlot>(*_interface, PlaceAfter(Element::DinoSwap1, element));
  if (element == Element::Swap) {
    const auto panel = _interface->Owner().GetBelow<SwapPanelController>();
    return panel ? Orvex::FindObject(panel->Owner(), "_swapButton") : nullptr;
  }
  if (element <= Element::Ability4)
    return FindAt<AbilitySlotController>(*_interface, PlaceAfter(Element::Ability1, element));
  if (IsTooltip(element)) return FindAt<CreatureToolTip>(*_interface, 0);
  for (const auto& bar : _interface->HealthBars().Bars()) {
    if (bar->Unit() && MatchController::Instance().IsUnitInMyTeam(bar->Unit()->Id) == IsOfPlayer(element))
      return bar->Owner();
  }
  return nullptr;
}

Element TutorialElements::CardOf(int32_t unitId) const {
  const auto cards =
      _interface ? _interface->Owner().GetAllBelow<CardSlot>() : std::vector<Engine::Ref<CardSlot>>();
  const auto card = std::ranges::find_if(
      cards, [&](const auto& one) { return one->AssignedUnit() && one->AssignedUnit()->Id == unitId; });
  return card == cards.end() ? Element::None
                             : At(Element::DinoSwap1, static_cast<int32_t>(card - cards.begin()));
}

bool TutorialElements::IsUsable(Element element, Action action) const {
  const auto found = Find(element);
  if (!found || !found->IsActive()) return false;
  if (action == Action::DinoSelected && IsCard(element))
    return found->Get<CardSlot>()->Mode() == CardSlot::SlotMode::Normal;
  if (action == Action::SwapSelected && element == Element::Swap)
    return found->Get<Engine::Button>()->IsInteractable();
  const auto slot = action == Action::AbilitySelected ? found->Get<AbilitySlotController>() : nullptr;
  // It may have been chosen just now.
  return !slot || slot->Mode() == SlotMode::AbilityReady || slot->Mode() == SlotMode::AbilityClick;
}

bool TutorialElements::IsAnyAbilityUsable() const {
  return _interface &&
         std::ranges::any_of(_interface->Owner().GetAllBelow<AbilitySlotController>(), [](const auto& slot) {
           return slot->Owner().IsActive() && slot->Mode() == SlotMode::AbilityReady;
         });
}

}  // namespace Zal
