// A camera that fingers lead around something: one turns it, two bring it nearer or move it along, three move
// it over the ground.
//
//   OrbitalCamera& rig = _world.AddObject("Rig").Add<OrbitalCamera>();
//   rig.SetBySceneObject(camera);          // looks nearly as that one does
//
// Below its object it has "OrbitalCameraGimbalY", which turns, "OrbitalCameraGimbalX", which tilts, and
// "OrbitalCamera", the camera.
#pragma once
#include "engine/interface/touches.h"
#include "engine/rendering/camera.h"

namespace Zal {

class OrbitalCamera : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  float MoveSpeed = 5;
  float RotationSpeed = 30;
  float DistanceSpeed = 1;

  void SetAvailable(bool isAvailable) { _available = isAvailable; }
  void ToggleAvailable() { _available = !_available; }

  // In degrees: tilted by X, turned by Y, and rolled by Z.
  void SetEulerAngle(Engine::Vector3 euler);
  void SetTargetPosition(Engine::Vector3 position) { Owner().LocalPosition = position; }
  void SetCameraDistance(float distance);
  float GetCameraDistance() const;
  void SetBySceneObject(const Engine::SceneObject& camera);
  const Engine::Camera& Camera() const { return *_camera; }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;
  void Turn(Engine::Vector2 way, float seconds);
  void Pinch(const std::vector<Engine::Touch>& touches, float seconds);

  bool _available = true;
  Engine::Ref<Engine::SceneObject> _gimbalY, _gimbalX;
  Engine::Ref<Engine::Camera> _camera;
  float _lastPinchDistance = 0;
};

}  // namespace Zal
