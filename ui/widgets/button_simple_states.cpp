#include "ui/widgets/button_simple_states.h"

#include "content/audio/audio_manager.h"
#include "core/tween/animate.h"

namespace Zal {

using Engine::PointerEvent;

namespace {

constexpr float PRESSED_SIZE = 0.925f, PRESSING_TIME = 0.1f, RELEASING_TIME = 0.2f;

void Play(const Engine::Ptr<AudioEvent>& sound) {
  if (sound) AudioManager::Instance().PlayAudioEventOneOff(sound);
}

}  // namespace

void ButtonSimpleStates::Describe(Engine::Fields& fields) {
  NotInteractableOnClick.Describe("_notInteractableOnClick", fields);
  fields("_soundPointerDown", SoundPointerDown);
  fields("_soundPointerUp", SoundPointerUp);
  fields("_soundPointerUpNotInteractable", SoundPointerUpNotInteractable);
  Button::Describe(fields);
}

void ButtonSimpleStates::OnPointerClick(const PointerEvent& event) {
  IsInteractable() ? Button::OnPointerClick(event) : NotInteractableOnClick.Raise();
}

void ButtonSimpleStates::OnPointerDown(const PointerEvent& event) {
  Button::OnPointerDown(event);
  Play(SoundPointerDown);
  ScaleTo(PRESSED_SIZE, PRESSING_TIME);
}

void ButtonSimpleStates::OnPointerUp(const PointerEvent& event) {
  Button::OnPointerUp(event);
  Play(IsInteractable() ? SoundPointerUp : SoundPointerUpNotInteractable);
  ScaleTo(1, RELEASING_TIME);
}

void ButtonSimpleStates::OnPointerExit(const PointerEvent& event) {
  Button::OnPointerExit(event);
  ScaleTo(1, RELEASING_TIME);
}

void ButtonSimpleStates::ScaleTo(float size, float seconds) {
  _scaling.Stop();
  if (!IsActiveAndEnabled()) return;
  const float from = Owner().LocalScale.X;
  _scaling = Start(Animate(seconds, Easing::SineEaseIn, [this, from, size](float progress) {
    const float scale = Engine::Lerp(from, size, progress);
    Owner().LocalScale = {scale, scale, 1};
  }));
}

}  // namespace Zal
