// The viewer's eyes: a camera that fingers lead around the creature, and that of the surroundings, as the game looks at
// them. The free one can go round by itself.
#pragma once
#include "devtools/viewer/viewer_events.h"
#include "fx/camera/orbital_camera.h"

namespace Zal {

class CreatureViewerCameraController : public Engine::Component {
 public:
  // How much farther away creatures of these kinds are looked at.
  static constexpr float DRONE_CAMERA_DISTANCE_MULTIPLIER = 4, RADAR_CAMERA_DISTANCE_MULTIPLIER = 3.25f;

  void Describe(Engine::Fields& fields) override { fields("_orbitalCamera", _orbitalCamera); }

  // Looks as the game does in these surroundings, if it does. In the laboratory, a finger turns the creature then.
  void UseSceneCamera(bool isOn);
  bool HasSceneCamera() const { return bool(_sceneCamera); }
  bool IsAutoRotationOn = false;
  // While a list lies over the creature, fingers move nothing behind it.
  void SetCameraAvailable(bool isAvailable) {
    _isAvailable = isAvailable;
    _orbitalCamera->SetAvailable(isAvailable);
  }

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnSceneLoaded(const std::vector<Engine::SceneObject*>& roots, const std::string& name);
  // The game looks at the creature's family with an eye of its own.
  void LoadLabCamera(const std::string& guid);
  void TurnPedestal();
  void OnDinoLoaded(bool isSuccess, CreatureType type, const ViewerEvents::Object& creature,
                    const std::string& guid);

  Engine::Ref<OrbitalCamera> _orbitalCamera;
  Engine::Ref<Engine::Camera> _sceneCamera;
  Engine::Ref<Engine::SceneObject> _labCamera;  // takes the place of the laboratory's own one
  Engine::Ref<Engine::SceneObject> _pedestal;   // only in the laboratory
  bool _usesScene = false, _isAvailable = true;
  float _distance = 0;  // of the usual kinds
  float _angle = 0;     // in degrees, while it goes round by itself
  bool _hasCreature = false;
};

}  // namespace Zal
