#include "features/node_map/draggable_camera_controller.h"

#include "data/framework/assets_manager.h"
#include "data/records/map/campaign_presentation.h"

namespace Zal {

using Engine::Vector3;

namespace {

// How the camera looks at the point that it rides on: steeply enough to show the way ahead, and the things' faces.
constexpr float TILT = 54, DISTANCE = 50, FIELD_OF_VIEW = 32;
constexpr float SHARE_OF_BENDS = 0.3f;  // it doesn't follow each of the trail's bends

}  // namespace

void DraggableCameraController::Describe(Engine::Fields& fields) {
  fields("_path", _path);
  fields("_rider", _rider);
  fields("_camera", _camera);
}

void DraggableCameraController::ArrangeTemplate() {
  _rider->Path = _path;
  Engine::SceneObject& eye = _camera->Owner();
  eye.SetParent(&_rider->Owner(), Engine::KeepPlace::Local);
  eye.Tag = Engine::Camera::MAIN_TAG;
  eye.LocalRotation = Engine::Quaternion::FromEuler(TILT, 0, 0);
  eye.LocalPosition = eye.LocalRotation * Vector3(0, 0, -DISTANCE);
  _camera->FieldOfView = FIELD_OF_VIEW;
}

void DraggableCameraController::Init(const NodeMapPlan& trail, std::function<bool()> isInteractive) {
  _isInteractive = std::move(isInteractive);
  _path->Points.clear();
  for (const Vector3& place : trail.Places) _path->Points.push_back({place.X * SHARE_OF_BENDS, 0, place.Z});
  const auto settings = GetConfiguration<CampaignScrollingConfiguration>();
  if (!settings) return;
  _scrollingSpeed = settings->ScrollingSpeed / CampaignScrollingConfiguration().ScrollingSpeed;
  _rider->ZDamping = settings->ZDamping;
}

float DraggableCameraController::MaxScrollingDistance() const {
  return std::max(0.0f, float(_path->Points.size()) - 1);
}

void DraggableCameraController::MoveCameraToPosition(float place, Move how) {
  _rider->Place = Engine::Clamp(place, 0, MaxScrollingDistance());
  if (how == Move::Jump) _rider->JumpToPlace();
}

void DraggableCameraController::OnFrame() {
  const bool isFree = _path->Points.size() > 1 && _isInteractive && _isInteractive();
  const Vector3 dragged = _drag.Follow(*_camera, isFree);
  if (dragged.Z == 0) return;
  const float step = (_path->Points.back().Z - _path->Points.front().Z) / MaxScrollingDistance();
  MoveCameraToPosition(_rider->Place - dragged.Z / step * _scrollingSpeed);
}

}  // namespace Zal
