// A switch that is on or off. Of the toggles in a group, one is on at a time.
//
// Changed is raised when the value has changed, by a tap or by code; SetIsOnSilently doesn't raise it.
#pragma once
#include "engine/interface/selectable.h"
#include "engine/interface/widget_event.h"

namespace Engine {

class Toggle : public Selectable, public ClickHandler {
 public:
  void Describe(Fields& fields) override;

  bool IsOn() const { return _isOn; }
  void SetIsOn(bool isOn) { Set(isOn, true); }
  void SetIsOnSilently(bool isOn) { Set(isOn, false); }
  WidgetEvent<bool> Changed;

  Ref<ToggleGroup> Group;
  // Shown while it is on.
  Ref<Graphic> Checkmark;

  void OnPointerClick(const PointerEvent& event) override;

 protected:
  void OnEnabled() override;

 private:
  friend class ToggleGroup;
  void Set(bool isOn, bool notifies);
  void ShowCheckmark();

  bool _isOn = false;
};

}  // namespace Engine
