#include "ui/widgets/toggle_visual.h"

namespace Zal {

void ToggleVisual::Describe(Engine::Fields& fields) {
  fields("on", _on, Engine::LeftEmpty{});
  fields("off", _off, Engine::LeftEmpty{});
}

void ToggleVisual::SetState(bool isOn) {
  _isOn = isOn;
  if (_on) _on->SetActive(isOn);
  if (_off) _off->SetActive(!isOn);
  const Engine::Ref<Engine::Toggle> toggle = FindSibling<Engine::Toggle>();
  if (!_on && !_off && toggle) toggle->SetIsOnSilently(isOn);
}

}  // namespace Zal
