// Flies the drone and fires its darts. One finger does everything: while it lies on the screen a dart is charged,
// dragging it flies the drone over the ground, and lifting it fires at what is in the middle of the view.
#pragma once
#include "data/records/creatures/drone_configuration.h"
#include "engine/interface/touches.h"
#include "engine/rendering/camera.h"
#include "engine/scene/component.h"
#include "map/drone/camera_swing.h"
#include "map/drone/dart_controller.h"

namespace Zal {

// Darts of one kind.
struct Quiver {
  int32_t Darts = 0, Fired = 0;
  int32_t Left() const { return Darts - Fired; }
};

class DroneController : public Engine::Component {
 public:
  // From now on the player flies.
  void Initialize(const Engine::Ref<DroneDinoController>& creature, int32_t darts, int32_t premiumDarts = 0);

  // --- Darts. The last one of a kind makes the drone take the other kind, if there is any.
  const Quiver& DartsOf(DartKind kind) const { return _quivers[size_t(kind)]; }
  int32_t GetDartsLeft() const { return _quivers[0].Left() + _quivers[1].Left(); }
  int32_t GetDartsFired() const { return _quivers[0].Fired + _quivers[1].Fired; }
  bool CanShoot() const { return _isCharged && DartsOf(_kind).Left() >= 1; }
  // Does nothing where there is none of the kind.
  void OnDartToggle(DartKind kind);
  DartKind ChosenKind() const { return _kind; }
  DartKind LastFiredKind() const { return _lastFiredKind; }

  // The creature is lost: until the drone has flown back to it, no finger steers it nor readies a dart.
  bool IsPulledBack() const { return _isOutOfBound; }
  // Where a dart would hit it now.
  std::optional<Engine::Vector3> CreatureInSight() const;
  // And not only its body.
  std::optional<Engine::Vector3> TargetInSight() const;

  const DroneConfigSetting& Setting() const { return _setting; }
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
  void BeginTouch(const std::vector<Engine::Touch>& touches);
  void Lift();
  void Shoot();
  Engine::Vector3 AimedAt() const;
  Engine::Vector3 InSight() const;
  float Accelerate(float speed, float drag, float seconds) const;
  void Move(Engine::Vector2 drag, float seconds);
  void PullBack(float seconds);
  void Zoom();
  void Swing(Engine::Vector2 speedBefore, float seconds);

  DroneConfigSetting _setting;
  int32_t _pullSpeed = 1;
  Engine::Ref<Engine::Camera> _camera;
  Engine::Ref<DroneDinoController> _creature;
  Engine::Vector3 _start;
  Engine::Vector2 _offset;  // of the creature, at the start
  Engine::Vector2 _speed;   // metres a second, to the right and ahead
  Engine::Vector2 _touchOrigin;
  Edges _edges;
  Quiver _quivers[2];
  DartKind _kind = DartKind::Common, _lastFiredKind = DartKind::Common;
  CameraSwing _swingAside, _swingAhead;
  Engine::Vector3 _eyePlace;    // while nothing swings
  bool _isZonePressed = false;  // by a touch that the drone doesn't follow yet
  bool _isTouching = false, _isCharged = false, _isOutOfBound = false;
};

}  // namespace Zal
