#include "creatures/sheet/lab/creature_turntable.h"

#include <algorithm>
#include <cmath>

#include "creatures/sheet/lab/character_sheet_scene_controller.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "engine/interface/interface_system.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

// The device on which the speeds were found.
constexpr float STANDARD_WIDTH = 750, STANDARD_DPI = 326;
constexpr float TAP = 0.05f;  // inches that a finger may slip

}  // namespace

void CreatureTurntable::Describe(Engine::Fields& fields) {
  fields("RotationSpeed", RotationSpeed);
  fields("MoveThreshold", MoveThreshold);
  fields("_zoomSpeed", _zoomSpeed);
  fields("_minFieldOfView", _minFieldOfView);
  fields("_maxFieldOfView", _maxFieldOfView);
}

void CreatureTurntable::OnEnabled() {
  _listeners.Add(EventDelegate::SetupTurnTable, [this](const Ptr<Parameters>& parameters) {
    _touchableArea = parameters->getParam(TOUCHABLE_AREA);
  });
  _listeners.Add(EventDelegate::StartUnlockFlowEvent, [this](const auto&) { _canTriggerTap = false; });
  _listeners.Add(EventDelegate::UnlockFlowEndedEvent, [this] { _canTriggerTap = true; });
}

void CreatureTurntable::OnDisabled() {
  if (_gesture == Gesture::Dragging || _gesture == Gesture::Pinching) End();
}

void CreatureTurntable::Setup(CharacterSheetSceneController& scene, Engine::Camera& camera) {
  _sceneController = scene;
  _camera = camera;
  _minFieldOfView = camera.FieldOfView;
  _maxFieldOfView = std::max(_maxFieldOfView, _minFieldOfView);
}

// --- Gestures

void CreatureTurntable::OnFrame() {
  if (!_camera || CharacterSheetModel::Instance().IsCreatureInSanctuary) return;
  const std::vector<Engine::Touch> touches = Engine::Touches::Of(GetWorld()).All();
  switch (_gesture) {
    case Gesture::None:
      return Begin(touches);
    case Gesture::Outside:
      if (touches.empty()) _gesture = Gesture::None;
      return;
    case Gesture::Dragging:
      return Drag(touches);
    case Gesture::Pinching:
      return Pinch(touches);
  }
}

bool CreatureTurntable::IsTouchable(Engine::Vector2 point) const {
  if (!_touchableArea) return true;
  const Engine::Rectangle area = _touchableArea->WorldRectangle();
  return point.X >= area.Left() && point.X <= area.Right() && point.Y >= area.Y &&
         point.Y <= area.Y + area.Height;
}

void CreatureTurntable::Begin(const std::vector<Engine::Touch>& touches) {
  if (touches.empty() || touches.size() > 2) return;
  if (PopupManager::Instance().IsPopupOpen() || !IsTouchable(touches[0].Position)) {
    _gesture = Gesture::Outside;  // until all fingers are gone
    return;
  }
  EventDelegate::FireScrollEnabledEvent(false);
  _hasMoved = false;
  _dragged = {};
  _checkForTap = true;
  _gesture = Gesture::Dragging;
}

// Positions are in units of the interface, of which every screen has as many in its width: the same share of any
// screen is the same movement.
void CreatureTurntable::Drag(const std::vector<Engine::Touch>& touches) {
  if (touches.size() == 2) {
    if (touches[1].Phase != Engine::TouchPhase::Moved || !IsTouchable(touches[1].Position)) return;
    _lastPinchDistance = 0;
    _gesture = Gesture::Pinching;
    return;
  }
  if (touches.size() != 1) {
    if (_checkForTap && _canTriggerTap) _sceneController->TapInteractionTrigger();
    return End();
  }
  const float inches = STANDARD_WIDTH / STANDARD_DPI / Engine::InterfaceSystem::Of(GetWorld()).ScreenSize.X;
  const Engine::Vector2 moved = touches[0].Delta * inches;
  _dragged = _dragged + moved;
  if (_dragged.Length() > TAP) _checkForTap = false;
  if (!_hasMoved && _dragged.Length() <= MoveThreshold) return;
  _hasMoved = true;
  Owner().LocalRotation =
      Owner().LocalRotation * Engine::Quaternion::FromEuler(0, -moved.X * RotationSpeed, 0);
}

void CreatureTurntable::Pinch(const std::vector<Engine::Touch>& touches) {
  if (touches.size() == 1) {
    _gesture = Gesture::Dragging;
    _checkForTap = false;
    return;
  }
  if (touches.size() != 2) return End();
  const Engine::Vector2 between = touches[1].Position - touches[0].Position;
  const float distance = std::hypot(between.X, between.Y);
  const float inches = STANDARD_WIDTH / STANDARD_DPI / Engine::InterfaceSystem::Of(GetWorld()).ScreenSize.X;
  if (_lastPinchDistance != 0) {
    const float view = _camera->FieldOfView - (distance - _lastPinchDistance) * inches * _zoomSpeed;
    _camera->FieldOfView = std::clamp(view, _minFieldOfView, _maxFieldOfView);
  }
  _lastPinchDistance = distance;
}

void CreatureTurntable::End() {
  _gesture = Gesture::None;
  EventDelegate::FireScrollEnabledEvent(true);
}

}  // namespace Zal
