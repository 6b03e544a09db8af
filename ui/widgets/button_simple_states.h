// A button that gives way under the finger, with a sound, and tells when somebody taps it although it can't
// be used: to say why.
#pragma once
#include "content/audio/audio_event.h"
#include "engine/interface/button.h"

namespace Zal {

class ButtonSimpleStates : public Engine::Button {
 public:
  void Describe(Engine::Fields& fields) override;

  Engine::WidgetEvent<> NotInteractableOnClick;
  // May be none.
  Engine::Ptr<AudioEvent> SoundPointerDown, SoundPointerUp, SoundPointerUpNotInteractable;

  void OnPointerClick(const Engine::PointerEvent& event) override;
  void OnPointerDown(const Engine::PointerEvent& event) override;
  void OnPointerUp(const Engine::PointerEvent& event) override;
  void OnPointerExit(const Engine::PointerEvent& event) override;

 private:
  void ScaleTo(float size, float seconds);
  Engine::RoutineHandle _scaling;
};

}  // namespace Zal
