// The game's coloured buttons: green while they can be used, grey while they can't.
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

// A creature's card in the collection: it flashes and bounces when it is pressed.
class CreatureCardRosterButtonStates : public Engine::Button {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void DoStateTransition(Engine::SelectionState state, bool isInstant) override;
  Engine::Routine Bounce();

  Engine::Ref<Engine::Image> _mfxHighlightImage;
  Engine::RoutineHandle _bouncing;
};

}  // namespace Zal
