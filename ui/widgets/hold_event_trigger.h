// Tells a tap from a press that is held, such as one that asks what a card means. A finger that moves away meanwhile
// does neither.
//
//   fields("_hold", _hold, OnSameObject{});                   // beside a button, or on any graphic
//
//   _listeners.Add(_hold->Held, this, &CreatureCard::ShowDetails);
//   _listeners.Add(_hold->Tapped, this, &CreatureCard::Select);         // instead of the button's Clicked
//
// Taps that nobody hears go to what lies around it, such as a row.
#pragma once
#include "engine/core/event.h"
#include "engine/interface/pointer_event.h"
#include "engine/scene/component.h"

namespace Zal {

class HoldEventTrigger : public Engine::Component, public Engine::PressHandler, public Engine::ClickHandler {
 public:
  static constexpr float HOLD_TIME = 0.25f;  // in seconds

  Engine::Event<> Held;
  Engine::Event<> Released;  // after it was held
  Engine::Event<> Tapped;

  void OnPointerDown(const Engine::PointerEvent& event) override;
  void OnPointerUp(const Engine::PointerEvent& event) override;
  // The end of a press that was held is no tap for what lies around it. A button beside this still hears it.
  bool WantsClick() const override { return Tapped.HasHandlers() || _state == State::Held || _wasHeld; }
  void OnPointerClick(const Engine::PointerEvent& event) override;

 private:
  void OnFrame() override;
  void OnDisabled() override;

  enum class State { Idle, Pressed, Held } _state = State::Idle;
  bool _wasHeld = false;  // the press that has just ended
  float _time = 0;
  Engine::Vector2 _start;
};

}  // namespace Zal
