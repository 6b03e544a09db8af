// Lets a button give way under the finger and spring back. Every button of a template has one, unless it moves by
// itself. Whatever else scales the button meanwhile has precedence.
#pragma once
#include "engine/core/listeners.h"
#include "engine/interface/pointer_event.h"
#include "engine/scene/component.h"

namespace Zal {

class PressBounce : public Engine::Component, public Engine::PressHandler, public Engine::HoverHandler {
 public:
  void OnPointerDown(const Engine::PointerEvent& event) override;
  void OnPointerUp(const Engine::PointerEvent&) override { Release(); }
  void OnPointerExit(const Engine::PointerEvent&) override { Release(); }

 private:
  void OnDisabled() override;
  void Release();
  Engine::Routine ScaleTo(float share, float seconds);

  bool _isPressed = false;
  Engine::Vector3 _usual{1, 1, 1}, _shown{1, 1, 1};
  Engine::RoutineHandle _moving;
};

// Gives each new template's buttons theirs, from when the world has one.
class PressBounces {
 public:
  explicit PressBounces(Engine::World& world);

 private:
  Engine::Listeners _listeners;
};

}  // namespace Zal
