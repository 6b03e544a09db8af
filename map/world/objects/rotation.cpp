#include "map/world/objects/rotation.h"

#include <algorithm>
#include <cmath>

#include "engine/interface/touches.h"
#include "engine/scene/world.h"
#include "ui/widgets/drag_speed.h"

namespace Zal {

namespace {

void Turn(Engine::SceneObject& object, float degrees) {
  object.LocalRotation = Engine::Quaternion::FromEuler(0, degrees, 0) * object.LocalRotation;
}

}  // namespace

void AutoRotate::OnFrame() {
  if (_isActive) Turn(Owner(), _autoRotateSpeed * GetWorld().Clock.Delta());
}

void ManualRotate::Describe(Engine::Fields& fields) {
  fields("_rotationPerScreenSwipe", _rotationPerScreenSwipe);
  fields("_deceleration", _deceleration);
  fields("_rotationMaxSpeed", _rotationMaxSpeed);
}

void ManualRotate::FollowFinger() {
  constexpr float MOMENT = 0.1f;
  if (!_enableInput || !DragSpeed::IsValid() || Engine::Touches::Of(GetWorld()).Count() == 0) return;
  _angularRotDegree = DragSpeed::Instance().GetAverageLinearSpeed(MOMENT).X * _rotationPerScreenSwipe;
}

void ManualRotate::OnFrame() {
  if (!_isActive) return;
  FollowFinger();
  const float seconds = GetWorld().Clock.Delta();
  float speed = std::min(std::abs(_angularRotDegree), _rotationMaxSpeed);
  if (_enableDecelerate) speed = std::max(0.0f, speed - _deceleration * seconds);
  _angularRotDegree = std::copysign(speed, _angularRotDegree);
  Turn(Owner(), -_angularRotDegree * seconds);
}

}  // namespace Zal
