// Lets one of its toggles be on at a time. Toggles name their group themselves.
#pragma once
#include <vector>

#include "engine/interface/forward.h"
#include "engine/scene/component.h"

namespace Engine {

class ToggleGroup final : public Component {
 public:
  void Describe(Fields& fields) override { fields("_allowSwitchOff", AllowsSwitchOff); }

  // Whether a tap or code can switch off the one that is on. SetAllOff can in any case.
  bool AllowsSwitchOff = false;

  // The active toggles of this group.
  std::vector<Ref<Toggle>> Toggles() const;
  // The one that is on, or none.
  Ref<Toggle> ActiveToggle() const;
  void SetAllOff(bool notifies = true);

 private:
  friend class Toggle;
  bool IsOnBesides(const Toggle& one) const;
  void SwitchOffOthers(const Toggle& on, bool notifies);
};

}  // namespace Engine
