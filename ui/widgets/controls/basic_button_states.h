// Coloured buttons with parts of their own: green while they can be used, grey while they can't.
#pragma once
#include "ui/widgets/button_simple_states.h"

namespace Zal {

// One that can't be used, and whose taps nobody wants to hear of, doesn't give way either.
class BasicButtonStates : public ButtonSimpleStates {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void OnPointerDown(const Engine::PointerEvent& event) override;
  void OnPointerUp(const Engine::PointerEvent& event) override;
  void OnPointerExit(const Engine::PointerEvent& event) override;

 private:
  bool Reacts() const {
    return IsInteractable() || NotInteractableOnClick.HasHandlers() || NotInteractableOnClick.IsWired();
  }

  Engine::Ref<Engine::GradientImage> _backgroundStrokeImageGradient, _backgroundImageGradient;
};

// Lets a creature's card flash when it is pressed, beside its button. It gives way as all buttons do.
class CreatureCardRosterButtonStates : public Engine::Component, public Engine::PressHandler {
 public:
  // For the template of the card.
  static void AddTo(Engine::SceneObject& card);

  void OnPointerDown(const Engine::PointerEvent&) override;
  void OnPointerUp(const Engine::PointerEvent&) override {}

 private:
  void OnDisabled() override;
  Engine::Image& Highlight() const;

  Engine::RoutineHandle _flash;
};

}  // namespace Zal
