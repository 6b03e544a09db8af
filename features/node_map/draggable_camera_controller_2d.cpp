#include "features/node_map/draggable_camera_controller_2d.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Vector3;

namespace {

constexpr float TILT = 54, FIELD_OF_VIEW = 32;
constexpr float MARGIN = 3;  // how far beyond the boundaries the player may look, in metres
constexpr float ZOOM_SPEED = 6, GLIDE_SPEED = 5;  // the share of the way that is left, per second

}  // namespace

void DraggableCameraController2d::Describe(Engine::Fields& fields) { fields("_camera", _camera); }

void DraggableCameraController2d::ArrangeTemplate() {
  _camera->Owner().Tag = Engine::Camera::MAIN_TAG;
  _camera->FieldOfView = FIELD_OF_VIEW;
}

void DraggableCameraController2d::Init(std::function<bool()> isInteractive,
                                       const NodeMapPlan::Area& boundaries, Vector3 initialTarget) {
  _isInteractive = std::move(isInteractive);
  _boundaries = boundaries;
  MoveCameraToPosition(initialTarget);
}

void DraggableCameraController2d::MoveCameraToPosition(Vector3 position) {
  _target = _goal = {position.X, 0, position.Z};
}

void DraggableCameraController2d::GlideToPosition(Vector3 position) { _goal = {position.X, 0, position.Z}; }

void DraggableCameraController2d::SetZoomLevels(std::vector<ZoomLevel> zoomLevels) {
  _zoomLevels = std::move(zoomLevels);
  _currentZoomLevel = _zoomLevels.size();
  SwitchCameraZoomDistance();
  if (!_zoomLevels.empty()) _distance = _zoomLevels.front().Distance;
}

void DraggableCameraController2d::SwitchCameraZoomDistance() {
  if (_zoomLevels.empty()) return Engine::LogMistake("ZAL.NodeMap", "Cannot have empty zoom levels");
  _currentZoomLevel = _currentZoomLevel + 1 < _zoomLevels.size() ? _currentZoomLevel + 1 : 0;
  if (const auto& whenChosen = _zoomLevels[_currentZoomLevel].WhenChosen) whenChosen();
}

void DraggableCameraController2d::OnFrame() {
  const Vector3 dragged = _drag.Follow(*_camera, _isInteractive && _isInteractive()) * DragMultiplier;
  if (dragged == Vector3()) return;
  _target.X = Engine::Clamp(_target.X - dragged.X, _boundaries.Left - MARGIN, _boundaries.Right + MARGIN);
  _target.Z = Engine::Clamp(_target.Z - dragged.Z, _boundaries.Near - MARGIN, _boundaries.Far + MARGIN);
  _goal = _target;
}

void DraggableCameraController2d::OnLateFrame() {
  if (!_zoomLevels.empty())
    _distance = Engine::Lerp(_distance, _zoomLevels[_currentZoomLevel].Distance,
                             ZOOM_SPEED * GetWorld().Clock.Delta());
  _target = Engine::Lerp(_target, _goal, std::min(GLIDE_SPEED * GetWorld().Clock.Delta(), 1.0f));
  const auto tilt = Engine::Quaternion::FromEuler(TILT, 0, 0);
  _camera->Owner().SetRotation(tilt);
  _camera->Owner().SetPosition(_target - tilt * Vector3(0, 0, _distance));
}

}  // namespace Zal
