#include "engine/interface/selectable.h"

#include "engine/interface/canvas_group.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"

namespace Engine {

Selectable::Selectable() { InterfaceSystem::Start(GetWorld()); }

void Selectable::Describe(Fields& fields) {
  fields("_interactable", _isInteractable);
  fields("_targetGraphic", TargetGraphic, LeftEmpty{});
  fields("_transition", Transition);
  fields("_pressedTint", PressedTint);
  fields("_disabledTint", DisabledTint);
}

bool Selectable::IsInteractable() const { return _isInteractable && CanvasGroup::AllowInput(Owner()); }

void Selectable::SetInteractable(bool isInteractable) {
  if (_isInteractable == isInteractable) return;
  _isInteractable = isInteractable;
  if (!isInteractable) _isPressed = false;
  ShowState();
}

SelectionState Selectable::State() const {
  if (!IsInteractable()) return SelectionState::Disabled;
  if (_isPressed) return SelectionState::Pressed;
  if (_isSelected) return SelectionState::Selected;
  return _isPointerInside ? SelectionState::Highlighted : SelectionState::Normal;
}

void Selectable::DoStateTransition(SelectionState state, bool) {
  if (Transition == Transition::None) return;
  const Ref<Graphic> target = TargetGraphic ? TargetGraphic : FindSibling<Graphic>();
  if (!target) return;
  target->Tint = state == SelectionState::Disabled  ? DisabledTint
                 : state == SelectionState::Pressed ? PressedTint
                                                    : Colour();
}

void Selectable::Select() { InterfaceInput::Of(GetWorld()).Select(&Owner()); }

void Selectable::OnPointerDown(const PointerEvent&) {
  if (IsInteractable()) Select();
  _isPressed = true;
  ShowState();
}
void Selectable::OnPointerUp(const PointerEvent&) { _isPressed = false, ShowState(); }
void Selectable::OnPointerEnter(const PointerEvent&) { _isPointerInside = true, ShowState(); }
void Selectable::OnPointerExit(const PointerEvent&) { _isPointerInside = false, ShowState(); }
void Selectable::OnSelect() { _isSelected = true, ShowState(); }
void Selectable::OnDeselect() { _isSelected = false, ShowState(); }

void Selectable::OnEnabled() {
  Rect();
  ShowState(true);
}
void Selectable::OnDisabled() {
  // Otherwise a widget that comes back couldn't be selected anew.
  InterfaceInput& input = InterfaceInput::Of(GetWorld());
  if (_isSelected && input.Selected().Get() == &Owner()) input.Select(nullptr);
  _isPressed = _isPointerInside = _isSelected = false;
}

}  // namespace Engine
