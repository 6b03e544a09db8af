#include "devtools/viewer/creature_viewer_camera_controller.h"

#include <cmath>

#include "base/toolbox/scene_extensions.h"
#include "content/bundles/asset_bundle_manager.h"
#include "creatures/sheet/lab/lab_camera.h"
#include "data/manager/data_manager.h"
#include "devtools/viewer/viewer_scenes.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/touches.h"
#include "engine/scene/template.h"

namespace Zal {

void CreatureViewerCameraController::OnEnabled() {
  ViewerEvents& events = ViewerEvents::Of(GetWorld());
  _orbitalCamera->Camera().Owner().Tag = Engine::Camera::MAIN_TAG;
  _listeners.Add(events.ViewerSceneLoaded, this, &CreatureViewerCameraController::OnSceneLoaded);
  _listeners.Add(events.ViewerDinoLoaded, this, &CreatureViewerCameraController::OnDinoLoaded);
}

void CreatureViewerCameraController::UseSceneCamera(bool isOn) {
  const bool usesScene = _usesScene = isOn && _sceneCamera;
  const bool usesFamily = usesScene && _pedestal && _labCamera;
  if (_labCamera) _labCamera->SetActive(usesFamily);
  if (_sceneCamera) _sceneCamera->SetEnabled(usesScene && !usesFamily);
  _orbitalCamera->Owner().SetActive(!usesScene);
  if (usesScene) IsAutoRotationOn = false;
  ViewerEvents::Of(GetWorld()).SceneCameraToggle.Raise(usesScene);
}

// Where the game has no camera of its own, the free one begins where the scene is seen best, unless the developer has looked
// at a creature already.
void CreatureViewerCameraController::OnSceneLoaded(const std::vector<Engine::SceneObject*>& roots,
                                                   const std::string& name) {
  _sceneCamera = nullptr;
  _pedestal = nullptr;
  for (Engine::SceneObject* const root : roots) {
    if (!_sceneCamera) _sceneCamera = root->GetBelow<Engine::Camera>();
    if (!_pedestal && name == ViewerScenes::LABORATORY)
      _pedestal = Orvex::FindObject(*root, ViewerScenes::PEDESTAL);
  }
  if (_sceneCamera && !_hasCreature) {
    _orbitalCamera->SetBySceneObject(_sceneCamera->Owner());
    _distance = _orbitalCamera->GetCameraDistance();
  }
  const bool isOfTheGame = name == ViewerScenes::LABORATORY || name == ViewerScenes::STREET;
  if (_sceneCamera && !isOfTheGame) {
    _sceneCamera->SetEnabled(false);
    _sceneCamera = nullptr;
  }
  UseSceneCamera(isOfTheGame);
}

void CreatureViewerCameraController::OnDinoLoaded(bool isSuccess, CreatureType type,
                                                  const ViewerEvents::Object&, const std::string& guid) {
  _hasCreature = isSuccess;
  if (!isSuccess) return;
  LoadLabCamera(guid);
  const float farther = type == CreatureType::Drone   ? DRONE_CAMERA_DISTANCE_MULTIPLIER
                        : type == CreatureType::Radar ? RADAR_CAMERA_DISTANCE_MULTIPLIER
                                                      : 1;
  _orbitalCamera->SetCameraDistance(_distance * farther);
}

void CreatureViewerCameraController::LoadLabCamera(const std::string& guid) {
  if (_labCamera) GetWorld().Destroy(*_labCamera);
  _labCamera = nullptr;
  const auto species = DataManager::Instance().Data.CreatureStaticData.Find(guid);
  const auto eye = species ? LabCamera::For(*species) : std::nullopt;
  if (!eye) return UseSceneCamera(_usesScene);
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<Engine::SceneObject>(
      Engine::Ref<Engine::Component>(*this), *eye, [this](const Engine::Asset& asset, const std::string&) {
        const auto original = asset.As<Engine::SceneObject>();
        if (!original) return;
        if (_labCamera) GetWorld().Destroy(*_labCamera);
        _labCamera = Engine::Instantiate(*original, &Owner());
        UseSceneCamera(_usesScene);
      });
}

void CreatureViewerCameraController::OnFrame() {
  constexpr float DEGREES_A_SECOND = 30, TILT = 9;
  TurnPedestal();
  if (!IsAutoRotationOn) return;
  _angle = std::fmod(_angle + DEGREES_A_SECOND * GetWorld().Clock.Delta(), 360.0f);
  _orbitalCamera->SetEulerAngle({TILT, _angle, 0});
}

void CreatureViewerCameraController::TurnPedestal() {
  constexpr float DEGREES_A_SCREEN = 345;  // as on the creature's sheet
  if (!_usesScene || !_pedestal || !_isAvailable) return;
  const std::vector<Engine::Touch> touches = Engine::Touches::Of(GetWorld()).All();
  if (touches.size() != 1 || Engine::InterfaceInput::Of(GetWorld()).ObjectAt(touches[0].Position)) return;
  const float share = touches[0].Delta.X / Engine::InterfaceSystem::Of(GetWorld()).ScreenSize.X;
  _pedestal->LocalRotation =
      _pedestal->LocalRotation * Engine::Quaternion::FromEuler(0, -share * DEGREES_A_SCREEN, 0);
}

}  // namespace Zal
