#include "devtools/viewer/creature_viewer_camera_controller.h"

#include <cmath>

namespace Zal {

void CreatureViewerCameraController::OnEnabled() {
  ViewerEvents& events = ViewerEvents::Of(GetWorld());
  _orbitalCamera->Camera().Owner().Tag = Engine::Camera::MAIN_TAG;
  _listeners.Add(events.ViewerSceneLoaded, this, &CreatureViewerCameraController::OnSceneLoaded);
  _listeners.Add(events.ViewerDinoLoaded, this, &CreatureViewerCameraController::OnDinoLoaded);
}

void CreatureViewerCameraController::UseSceneCamera(bool isOn) {
  const bool usesScene = isOn && _sceneCamera;
  if (_sceneCamera) _sceneCamera->SetEnabled(usesScene);
  _orbitalCamera->Owner().SetActive(!usesScene);
  if (usesScene) IsAutoRotationOn = false;
  ViewerEvents::Of(GetWorld()).SceneCameraToggle.Raise(usesScene);
}

// The free camera begins where the scene's own one looks from, unless the developer is looking at a creature already.
void CreatureViewerCameraController::OnSceneLoaded(const std::vector<Engine::SceneObject*>& roots,
                                                   const std::string&) {
  _sceneCamera = nullptr;
  for (const Engine::SceneObject* const root : roots)
    if (!_sceneCamera) _sceneCamera = root->GetBelow<Engine::Camera>();
  if (_sceneCamera && !_hasCreature) {
    _orbitalCamera->SetBySceneObject(_sceneCamera->Owner());
    _distance = _orbitalCamera->GetCameraDistance();
  }
  UseSceneCamera(false);
}

void CreatureViewerCameraController::OnDinoLoaded(bool isSuccess, CreatureType type,
                                                  const ViewerEvents::Object&, const std::string&) {
  _hasCreature = isSuccess;
  if (!isSuccess) return;
  const float farther = type == CreatureType::Drone   ? DRONE_CAMERA_DISTANCE_MULTIPLIER
                        : type == CreatureType::Radar ? RADAR_CAMERA_DISTANCE_MULTIPLIER
                                                      : 1;
  _orbitalCamera->SetCameraDistance(_distance * farther);
}

void CreatureViewerCameraController::OnFrame() {
  constexpr float DEGREES_A_SECOND = 30, TILT = 9;
  if (!IsAutoRotationOn) return;
  _angle = std::fmod(_angle + DEGREES_A_SECOND * GetWorld().Clock.Delta(), 360.0f);
  _orbitalCamera->SetEulerAngle({TILT, _angle, 0});
}

}  // namespace Zal
