#include "ui/widgets/hold_event_trigger.h"

#include <algorithm>

#include "engine/interface/interface_input.h"
#include "engine/scene/world.h"
#include "ui/widgets/slow_hold.h"

namespace Zal {

namespace {

constexpr float LONGEST_FRAME = 0.1f;  // seconds: where frames are slow, a tap is still a tap
constexpr float FINGER = 100;          // who has moved it further is swiping

}  // namespace

void HoldEventTrigger::OnPointerDown(const Engine::PointerEvent& event) {
  _state = State::Pressed;
  _wasHeld = false;
  _time =
      -GetWorld().Clock.UnscaledDelta();  // the frame in which it begins doesn't count, however long it took
  if (Owner().Get<SlowHold>()) _time -= HOLD_TIME;
  _start = event.Position;
}

void HoldEventTrigger::OnFrame() {
  if (_state == State::Idle) _wasHeld = false;
  // Where holding means nothing, a slow tap is a tap.
  if (_state != State::Pressed || !Held.HasHandlers()) return;
  _time += std::min(GetWorld().Clock.UnscaledDelta(), LONGEST_FRAME);
  if (_time < HOLD_TIME) return;
  _state = State::Held;
  const Engine::Vector2 way = Engine::InterfaceInput::Of(GetWorld()).Position() - _start;
  if (way.Length() <= FINGER) Held.Raise();
}

void HoldEventTrigger::OnPointerUp(const Engine::PointerEvent&) {
  _wasHeld = std::exchange(_state, State::Idle) == State::Held;
  if (_wasHeld) Released.Raise();
}

void HoldEventTrigger::OnPointerClick(const Engine::PointerEvent&) {
  if (!_wasHeld) Tapped.Raise();
}

void HoldEventTrigger::OnDisabled() {
  if (std::exchange(_state, State::Idle) == State::Held) Released.Raise();
}

}  // namespace Zal
