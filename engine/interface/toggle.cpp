#include "engine/interface/toggle.h"

#include <algorithm>

#include "engine/interface/toggle_group.h"
#include "engine/scene/world.h"

namespace Engine {

void Toggle::Describe(Fields& fields) {
  fields("_isOn", _isOn);
  fields("_group", Group, LeftEmpty{});
  fields("_checkmark", Checkmark, LeftEmpty{});
  Changed.Describe("_onValueChanged", fields);
  Selectable::Describe(fields);
}

void Toggle::Set(bool isOn, bool notifies) {
  if (_isOn == isOn) return;
  const bool isGrouped = Group && IsActiveAndEnabled() && Group->IsActiveAndEnabled();
  if (isGrouped && !isOn && !Group->AllowsSwitchOff && !Group->IsOnBesides(*this)) return;
  _isOn = isOn;
  ShowCheckmark();
  if (isGrouped && isOn) Group->SwitchOffOthers(*this, notifies);
  if (notifies) Changed.Raise(_isOn);
}

void Toggle::ShowCheckmark() {
  if (Checkmark) Checkmark->SetEnabled(_isOn);
}

void Toggle::OnEnabled() {
  Selectable::OnEnabled();
  ShowCheckmark();
}

void Toggle::OnPointerClick(const PointerEvent&) {
  if (IsActiveAndEnabled() && IsInteractable()) SetIsOn(!_isOn);
}

// --- Groups

std::vector<Ref<Toggle>> ToggleGroup::Toggles() const {
  std::vector<Ref<Toggle>> toggles = GetWorld().FindAll<Toggle>();
  std::erase_if(toggles, [this](const Ref<Toggle>& toggle) {
    return toggle->Group.Get() != this || !toggle->IsActiveAndEnabled();
  });
  return toggles;
}

Ref<Toggle> ToggleGroup::ActiveToggle() const {
  for (const Ref<Toggle>& toggle : Toggles()) {
    if (toggle->IsOn()) return toggle;
  }
  return nullptr;
}

bool ToggleGroup::IsOnBesides(const Toggle& one) const {
  const std::vector<Ref<Toggle>> toggles = Toggles();
  return std::any_of(toggles.begin(), toggles.end(),
                     [&one](const Ref<Toggle>& toggle) { return toggle.Get() != &one && toggle->IsOn(); });
}

void ToggleGroup::SwitchOffOthers(const Toggle& on, bool notifies) {
  for (const Ref<Toggle>& toggle : Toggles()) {
    if (toggle && toggle.Get() != &on) toggle->Set(false, notifies);
  }
}

void ToggleGroup::SetAllOff(bool notifies) {
  const bool allowed = std::exchange(AllowsSwitchOff, true);
  for (const Ref<Toggle>& toggle : Toggles()) {
    if (toggle) toggle->Set(false, notifies);
  }
  AllowsSwitchOff = allowed;
}

}  // namespace Engine
