#include "engine/interface/button.h"

namespace Engine {

void Button::Describe(Fields& fields) {
  Clicked.Describe("_onClick", fields);
  Selectable::Describe(fields);
}

void Button::OnPointerClick(const PointerEvent&) {
  if (IsActiveAndEnabled() && IsInteractable()) Clicked.Raise();
}

}  // namespace Engine
