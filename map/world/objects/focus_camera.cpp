#include "map/world/objects/focus_camera.h"

#include <algorithm>

#include "map/town/town.h"

namespace Zal {

namespace {
constexpr float SECONDS = 0.5f;
}

void FocusCamera::OnEnabled() {
  _camera = Engine::Camera::Main(GetWorld());
  if (!_camera) return;
  _oldPosition = _camera->Owner().LocalPosition;
  _oldRotation = _camera->Owner().LocalRotation;
  _place = Owner().Position();
  _way = 0;
  constexpr float CLEARING = 30;  // metres to each side
  GetWorld().Get<Clearing>() = {_place, Owner().Parent()->Position(), CLEARING};
}

void FocusCamera::OnLateFrame() {
  if (!_camera) return;
  Engine::SceneObject& eye = _camera->Owner();
  _way = std::min(1.0f, _way + GetWorld().Clock.Delta() / SECONDS);
  eye.LocalPosition = _oldPosition;
  eye.LocalRotation = _oldRotation;
  const Engine::Vector3 from = eye.Position(), to = _place, before = from + eye.Forward() * 200;
  const float smooth = _way * _way * (3 - 2 * _way);
  eye.SetPosition(from + (to - from) * smooth);
  const Engine::Vector3 target = Owner().Parent()->Position() + LookAt;
  eye.SetRotation(Engine::Quaternion::LookRotation(before + (target - before) * smooth - eye.Position()));
}

void FocusCamera::OnDisabled() {
  GetWorld().Get<Clearing>() = {};
  if (!_camera) return;
  _camera->Owner().LocalPosition = _oldPosition;
  _camera->Owner().LocalRotation = _oldRotation;
}

}  // namespace Zal
