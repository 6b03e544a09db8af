// Flies the drone and fires its darts. One finger does everything: while it lies on the screen a dart is charged,
// dragging it flies the drone over the ground, and lifting it fires at what is in the middle of the view.
#pragma once
#include "data/records/creatures/drone_configuration.h"
#include "engine/interface/touches.h"
#include "engine/rendering/camera.h"
#include "engine/scene/component.h"

namespace Zal {

class DroneDinoController;

class DroneController : public Engine::Component {
 public:
  // From now on the player flies.
  void Initialize(const Engine::Ref<DroneDinoController>& creature, int32_t darts);

  int32_t GetDartsLeft() const { return _darts - _shotsFired; }
  int32_t GetDartsFired() const { return _shotsFired; }
  bool CanShoot() const { return _isCharged && GetDartsLeft() >= 1; }
  Engine::SceneObject& Eye() const { return _camera->Owner(); }
  Engine::Camera& Camera() const { return *_camera; }

  // Where the drone can't fly on.
  struct Edges {
    bool Left = false, Right = false, Near = false, Far = false;
  };
  const Edges& TouchedEdges() const { return _edges; }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnFocusChanged(bool hasFocus) override;

  Engine::Vector2 ReadDrag();
  void Lift();
  void Shoot();
  Engine::Vector3 AimedAt() const;
  float Accelerate(float speed, float drag, float seconds) const;
  void Move(Engine::Vector2 drag, float seconds);
  void PullBack(float seconds);
  void Zoom();

  DroneConfigSetting _setting;
  int32_t _pullSpeed = 1;
  Engine::Ref<Engine::Camera> _camera;
  Engine::Ref<DroneDinoController> _creature;
  Engine::Vector3 _start;
  Engine::Vector2 _offset;  // of the creature, at the start
  Engine::Vector2 _speed;   // metres a second, to the right and ahead
  Engine::Vector2 _touchOrigin;
  Edges _edges;
  int32_t _darts = 0, _shotsFired = 0;
  bool _isZonePressed = false, _isTouching = false, _isCharged = false, _isOutOfBound = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
