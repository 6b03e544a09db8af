#include "app/mouse.h"

#include <cmath>

#include "engine/device/motion.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/touches.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Vector2;

namespace {

constexpr int FIRST = 1, SECOND = 2;         // fingers, beside that of the left button
constexpr float DEGREES = 0.055f;            // for each unit of the screen
constexpr float DRAG = 14;                   // units before a press becomes a drag
constexpr double QUICK = 0.5, STAYS = 0.35;  // seconds

}  // namespace

bool Mouse::IsLookingThroughCamera() const { return _world.Get<Engine::DeviceMotion>().IsFollowed; }

bool Mouse::PressRight() {
  _turns = IsLookingThroughCamera();
  return _turns;
}

void Mouse::Press(Vector2 place) {
  auto& input = Engine::InterfaceInput::Of(_world);
  input.Press(place);
  _place = _pressedAt = place;
  _pressedSince = _world.Clock.UnscaledTime();
  _isPressed = IsLookingThroughCamera() && !input.ObjectAt(place);
}

bool Mouse::IsQuickDrag(Vector2 place) const {
  return _isPressed && _world.Clock.UnscaledTime() - _pressedSince < QUICK &&
         (place - _pressedAt).Length() > DRAG;
}

// What the player sees goes with the pointer.
void Mouse::MoveTo(Vector2 place) {
  if (IsQuickDrag(place)) {
    _isPressed = false;
    _turns = true;
    Engine::Touches::Of(_world).End(0, Engine::TouchPhase::Cancelled);
  }
  if (_turns) {
    Vector2& turned = _world.Get<Engine::DeviceMotion>().Turned;
    turned = turned - (place - _place) * DEGREES;
  }
  _place = place;
  Engine::InterfaceInput::Of(_world).MoveTo(place);
}

void Mouse::Release() {
  _isPressed = _turns = false;
  Engine::InterfaceInput::Of(_world).Release();
}

// --- The second finger

void Mouse::Scroll(float way) {
  if (!IsLookingThroughCamera()) return Engine::InterfaceInput::Of(_world).Scroll({0, way});
  auto& touches = Engine::Touches::Of(_world);
  const double now = _world.Clock.UnscaledTime();
  if (_fingerUntil == 0) {
    _spread = 0;
    if (!_isPressed) touches.Begin(FIRST, _place - Vector2{150, 0});
    touches.Begin(SECOND, _place + Vector2{150, 0});
  } else {
    _spread += way;
  }
  _fingerUntil = now + STAYS;
}

void Mouse::MoveSecondFinger() {
  auto& touches = Engine::Touches::Of(_world);
  if (_isPressed) {
    const float angle = _spread * 0.14f;
    return touches.Move(SECOND, _place + Vector2{std::cos(angle), std::sin(angle)} * 150);
  }
  const Vector2 half{150 * std::pow(1.06f, _spread), 0};
  touches.Move(FIRST, _place - half);
  touches.Move(SECOND, _place + half);
}

void Mouse::Step() {
  if (_fingerUntil == 0) return;
  if (_world.Clock.UnscaledTime() < _fingerUntil) return MoveSecondFinger();
  _fingerUntil = 0;
  for (const int finger : {FIRST, SECOND}) Engine::Touches::Of(_world).End(finger);
}

}  // namespace Zal
