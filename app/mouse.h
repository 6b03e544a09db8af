// The mouse as the player's fingers. While he looks through the device's camera, it is his hands as well: a quick drag turns
// the device, and so does the right button; the wheel brings a second finger, which changes sizes, or turns what the first
// one holds.
#pragma once
#include "engine/math/vector.h"
#include "engine/scene/forward.h"

namespace Zal {

class Mouse {
 public:
  explicit Mouse(Engine::World& world) : _world(world) {}

  // Answers whether the right button is for the camera.
  bool PressRight();
  void Press(Engine::Vector2 place);
  void MoveTo(Engine::Vector2 place);
  void Release();
  void ReleaseRight() { _turns = false; }
  void Scroll(float way);
  // Once a frame.
  void Step();

 private:
  bool IsLookingThroughCamera() const;
  bool IsQuickDrag(Engine::Vector2 place) const;
  void MoveSecondFinger();

  Engine::World& _world;
  Engine::Vector2 _place, _pressedAt;
  double _pressedSince = 0;
  bool _isPressed = false;  // on the surroundings
  bool _turns = false;      // the device
  float _spread = 0;        // how far the wheel has come since the second finger is there
  double _fingerUntil = 0;  // 0 without one
};

}  // namespace Zal
