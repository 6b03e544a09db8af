#include "content/audio/interface_sounds.h"

#include "content/audio/audio_manager.h"
#include "engine/interface/button.h"
#include "engine/interface/input_field.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/toggle.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

// A switch still has its old state when the finger leaves it, and a text field isn't chosen yet.
bool Sounds(const Engine::SceneObject& widget) {
  if (const auto button = widget.Get<Engine::Button>()) return button->IsInteractable();
  if (const auto field = widget.Get<Engine::InputField>())
    return field->IsInteractable() && !field->IsReadOnly && !field->IsFocused();
  const auto toggle = widget.Get<Engine::Toggle>();
  return toggle && toggle->IsInteractable() && !toggle->IsOn();
}

}  // namespace

void InterfaceSounds::OnCreated() {
  _listeners.Add(Engine::InterfaceInput::Of(GetWorld()).PointerUp, &InterfaceSounds::OnReleased);
}

void InterfaceSounds::OnReleased(const Engine::PointerEvent& event) {
  if (!event.Pressed || !event.Under) return;
  const bool isOnWidget = event.Under == event.Pressed || event.Under->IsBelow(*event.Pressed);
  if (isOnWidget && Sounds(*event.Pressed)) AudioManager::Instance().PlayGenericUiTapSound();
}

}  // namespace Zal
