// How far the drone's camera leans in one direction, as something does that hangs below: it stays behind when the drone
// gets faster, swings on when that stops, and comes to rest. A heavy one swings less.
#pragma once

namespace Zal {

class CameraSwing {
 public:
  CameraSwing() = default;
  // As authored: the air's drag makes it lean in flight, and the angular one ends the swing.
  CameraSwing(float mass, float drag, float angularDrag)
      : _mass(mass), _drag(drag), _angularDrag(angularDrag) {}

  // Speeds in metres a second, before this step and after it.
  void Step(float speedBefore, float speed, float seconds);
  float Angle() const { return _angle; }  // degrees

 private:
  float _mass = 2000, _drag = 10, _angularDrag = 10;
  float _angle = 0, _turn = 0;  // degrees, and degrees a second
};

}  // namespace Zal
