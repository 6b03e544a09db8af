#include "fx/camera/orbital_camera.h"

#include <cmath>

#include "engine/interface/interface_input.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Quaternion;
using Engine::Touch;
using Engine::Vector2;
using Engine::Vector3;

namespace {

constexpr float PINCH_THRESHOLD = 5;  // what changes less moves the camera along

Engine::SceneObject& ChildOf(Engine::SceneObject& parent, const char* name) {
  Engine::SceneObject* const known = parent.FindChild(name);
  return known ? *known : parent.AddChild(name);
}

}  // namespace

// --- The rig

void OrbitalCamera::Describe(Engine::Fields& fields) {
  fields("_moveSpeed", MoveSpeed);
  fields("_rotationSpeed", RotationSpeed);
  fields("_distanceSpeed", DistanceSpeed);
}

void OrbitalCamera::OnCreated() {
  _gimbalY = ChildOf(Owner(), "OrbitalCameraGimbalY");
  _gimbalX = ChildOf(*_gimbalY, "OrbitalCameraGimbalX");
  Engine::SceneObject& camera = ChildOf(*_gimbalX, "OrbitalCamera");
  _camera = camera.Get<Engine::Camera>();
  if (!_camera) _camera = camera.Add<Engine::Camera>();
}

void OrbitalCamera::SetEulerAngle(Vector3 euler) {
  _gimbalY->LocalRotation = Quaternion::FromEuler(0, euler.Y, 0);
  _gimbalX->LocalRotation = Quaternion::FromEuler(euler.X, 0, 0);
  _camera->Owner().LocalRotation = Quaternion::FromEuler(0, 0, euler.Z);
}

void OrbitalCamera::SetCameraDistance(float distance) {
  distance = std::abs(distance);
  _camera->Owner().LocalPosition = {0, 0.1f * distance, -distance};
}

float OrbitalCamera::GetCameraDistance() const { return std::abs(_camera->Owner().LocalPosition.Z); }

void OrbitalCamera::SetBySceneObject(const Engine::SceneObject& camera) {
  const Vector3 place = camera.Position();
  const float distance = place.Length();
  SetEulerAngle(camera.Rotation().Euler());
  SetTargetPosition(place + camera.Forward() * distance);
  SetCameraDistance(distance);
  if (const auto original = camera.Get<Engine::Camera>()) _camera->FieldOfView = original->FieldOfView;
}

// --- Fingers

void OrbitalCamera::OnEnabled() { Engine::Touches::Of(GetWorld()).AllowsMany = true; }
void OrbitalCamera::OnDisabled() { Engine::Touches::Of(GetWorld()).AllowsMany = false; }

void OrbitalCamera::OnFrame() {
  const std::vector<Touch> touches = Engine::Touches::Of(GetWorld()).All();
  if (!_available || touches.empty()) return;
  if (Engine::InterfaceInput::Of(GetWorld()).ObjectAt(touches[0].Position)) return;
  const float seconds = GetWorld().Clock.Delta();
  if (touches.size() > 1) return Pinch(touches, seconds);
  if (touches[0].Phase == Engine::TouchPhase::Moved) Turn(touches[0].Delta, seconds);
}

void OrbitalCamera::Turn(Vector2 way, float seconds) {
  const float degrees = seconds * RotationSpeed;
  _gimbalY->LocalRotation = _gimbalY->LocalRotation * Quaternion::FromEuler(0, way.X * degrees, 0);
  _gimbalX->LocalRotation = _gimbalX->LocalRotation * Quaternion::FromEuler(-way.Y * degrees, 0, 0);
}

void OrbitalCamera::Pinch(const std::vector<Touch>& touches, float seconds) {
  const float distance = (touches[1].Position - touches[0].Position).Length();
  // Fingers that have just come are at no distance that could have changed.
  const bool isNew = touches[1].Phase == Engine::TouchPhase::Began;
  const float change = isNew ? 0 : distance - _lastPinchDistance;
  _lastPinchDistance = distance;
  if (isNew || touches[1].Phase != Engine::TouchPhase::Moved) return;
  if (std::abs(change) >= PINCH_THRESHOLD) {
    Engine::SceneObject& camera = _camera->Owner();
    camera.LocalPosition += camera.LocalRotation * Vector3(0, 0, change * seconds * DistanceSpeed);
    return;
  }
  const Vector2 way = touches[0].Delta;
  const Vector3 along = touches.size() == 2 ? Vector3(way.X, way.Y, 0) : Vector3(way.X, 0, way.Y);
  const Vector3 moved = _gimbalY->Rotation() * along * (seconds * MoveSpeed);
  Owner().LocalPosition = Owner().LocalPosition - Owner().LocalRotation * moved;
}

}  // namespace Zal
