// Lets the player turn the creature with a finger, move away from it and back with two, and touch it. What stands on the
// turntable's object turns.
#pragma once
#include "core/params/parameter_key.h"
#include "engine/interface/rect_transform.h"
#include "engine/interface/touches.h"
#include "engine/rendering/camera.h"

namespace Zal {

class CharacterSheetSceneController;

class CreatureTurntable : public Engine::Component {
 public:
  // Comes with SetupTurnTable: where on the screen the creature is touched.
  static constexpr Key<Engine::Ref<Engine::RectTransform>> TOUCHABLE_AREA = "touchableArea";

  void Describe(Engine::Fields& fields) override;

  void Setup(CharacterSheetSceneController& scene, Engine::Camera& camera);

  // In degrees for each inch that a finger moves on a device of usual size, whatever the device's own size.
  float RotationSpeed = 150;
  float MoveThreshold = 0.01f;  // inches before the creature turns

 private:
  enum class Gesture { None, Outside, Dragging, Pinching };

  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

  void Begin(const std::vector<Engine::Touch>& touches);
  void Drag(const std::vector<Engine::Touch>& touches);
  void Pinch(const std::vector<Engine::Touch>& touches);
  void End();
  bool IsTouchable(Engine::Vector2 point) const;

  float _zoomSpeed = 10;
  float _minFieldOfView = 45, _maxFieldOfView = 60;
  Engine::Ref<Engine::RectTransform> _touchableArea;
  Engine::Ref<CharacterSheetSceneController> _sceneController;
  Engine::Ref<Engine::Camera> _camera;
  Gesture _gesture = Gesture::None;
  bool _canTriggerTap = true, _hasMoved = false, _checkForTap = false;
  Engine::Vector2 _dragged;  // inches
  float _lastPinchDistance = 0;
};

}  // namespace Zal
