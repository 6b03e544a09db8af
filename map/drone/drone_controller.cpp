#include "map/drone/drone_controller.h"

#include <algorithm>

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "data/framework/assets_manager.h"
#include "engine/scene/world.h"
#include "events/drone_events.h"
#include "map/drone/drone_dino_controller.h"
#include "map/drone/spark.h"

namespace Zal {

using Engine::Clamp;
using Engine::Clamp01;
using Engine::Vector2;
using Engine::Vector3;

namespace {

constexpr float PITCH = 16, FIELD_OF_VIEW = 56;  // degrees
constexpr Vector3 MUZZLE{0.25f, -0.45f, 0.6f};   // below the camera
constexpr Vector3 PUFF{0.08f, -0.3f, 1};         // where the player sees that a dart leaves
constexpr float AIMS_AHEAD = 14.5f;              // metres to the ground in the middle of the view

bool IsOver(const Engine::Touch& touch) {
  return touch.Phase == Engine::TouchPhase::Ended || touch.Phase == Engine::TouchPhase::Cancelled;
}

}  // namespace

void DroneController::OnCreated() {
  Engine::SceneObject& eye = Owner().AddChild("Camera");
  eye.Tag = Engine::Camera::MAIN_TAG;
  eye.LocalRotation = Engine::Quaternion::FromEuler(PITCH, 0, 0);
  _camera = eye.Add<Engine::Camera>();
  _camera->FieldOfView = FIELD_OF_VIEW;
  _start = Owner().LocalPosition;
  const auto configuration = GetConfiguration<DroneConfigurationManager>();
  if (!configuration) return;
  if (const DroneConfigSetting* const setting = configuration->GetCurrentSetting()) _setting = *setting;
  _swingAside = {_setting.CameraSwingXMass, _setting.CameraSwingXDrag, _setting.CameraSwingXAngularDrag};
  _swingAhead = {_setting.CameraSwingZMass, _setting.CameraSwingZDrag, _setting.CameraSwingZAngularDrag};
  if (const auto rules = configuration->DefaultDroneConfiguration)
    _pullSpeed = rules->BackToDinoDraggingSpeed;
}

void DroneController::OnEnabled() {
  _listeners.Add(EventDelegate::shotReady, [this] { _isCharged = _isTouching; });
  _listeners.Add(EventDelegate::DroneTouchZonePressedEvent, [this] { _isZonePressed = true; });
  _listeners.Add(EventDelegate::DroneIsOutOfBound, [this] { _isOutOfBound = true; });
  _listeners.Add(EventDelegate::DroneCanSeeDino, [this] { _isOutOfBound = false; });
}

void DroneController::OnDisabled() { _isZonePressed = _isTouching = _isCharged = false; }

void DroneController::Initialize(const Engine::Ref<DroneDinoController>& creature, int32_t darts,
                                 int32_t premiumDarts) {
  _creature = creature;
  _quivers[size_t(DartKind::Common)] = {.Darts = darts};
  _quivers[size_t(DartKind::Premium)] = {.Darts = premiumDarts};
  if (darts < 1) OnDartToggle(DartKind::Premium);
  _eyePlace = Eye().LocalPosition;
  const Vector3 way = creature->Owner().LocalPosition - Owner().LocalPosition;
  _offset = {way.X, way.Z};
}

// A charge is lost with the application's focus, and control comes back with a new touch.
void DroneController::OnFocusChanged(bool hasFocus) {
  if (hasFocus || !_isTouching) return;
  _isZonePressed = _isTouching = _isCharged = false;
  EventDelegate::OnChargeCancel();
}

void DroneController::OnFrame() {
  if (!_creature) return;
  const float seconds = GetWorld().Clock.Delta();
  if (_isOutOfBound) return PullBack(seconds);
  const Vector2 drag = ReadDrag();
  Zoom();
  Move(drag, seconds);
}

// --- The finger

// How far it was dragged; charges and fires as it touches and leaves the screen.
Vector2 DroneController::ReadDrag() {
  const std::vector<Engine::Touch> touches = Engine::Touches::Of(GetWorld()).All();
  if (touches.empty()) {
    if (std::exchange(_isTouching, false)) EventDelegate::OnChargeCancel();
    _isZonePressed = _isCharged = false;
    return {};
  }
  if (!_isTouching) {
    if (_isZonePressed) BeginTouch(touches);
    return {};
  }
  const Engine::Touch& finger = touches.front();
  const Vector2 drag = finger.Position - _touchOrigin;
  if (IsOver(finger)) Lift();
  return {std::fabs(drag.X) > _setting.DragDistance ? drag.X : 0,
          std::fabs(drag.Y) > _setting.DragDistance ? drag.Y : 0};
}

// The touch before, on a button for example, may still be reported as over: the one that pressed the zone follows it.
void DroneController::BeginTouch(const std::vector<Engine::Touch>& touches) {
  const auto finger = std::ranges::find_if_not(touches, IsOver);
  if (finger == touches.end()) return;
  _isTouching = true;
  _isZonePressed = _isCharged = false;
  _touchOrigin = finger->Position;
  EventDelegate::OnFirstTouch();
}

// The zone may have been pressed again since.
void DroneController::Lift() {
  _isTouching = false;
  if (CanShoot()) {
    EventDelegate::OnFirstShot();
    Shoot();
  } else {
    EventDelegate::OnChargeCancel();
  }
  _isCharged = false;
}

void DroneController::OnDartToggle(DartKind kind) {
  if (DartsOf(kind).Left() >= 1) _kind = kind;
}

void DroneController::Shoot() {
  _quivers[size_t(_kind)].Fired++;
  _lastFiredKind = _kind;
  const char* const dartSound = GetDartsLeft() > 0 ? "Sfx_Drone_Dart" : "Sfx_Drone_Dart_Last";
  for (const char* const sound : {"Sfx_Drone_Release", dartSound})
    AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(sound));
  Spark::AddTo(Eye(), PUFF, Engine::Hex(0x9BE7FF), 0.05f);
  DartController::Fire(GetWorld(), Eye().ToWorld(MUZZLE), InSight(), _setting.DartSpeed, _creature, _kind);
  if (DartsOf(_kind).Left() < 1)
    OnDartToggle(_kind == DartKind::Common ? DartKind::Premium : DartKind::Common);
  EventDelegate::FireDartIsActiveEvent(true);
}

// On the creature's level, or far ahead.
Vector3 DroneController::AimedAt() const {
  const Engine::Ray ray = _camera->ViewRay({0.5f, 0.5f});
  const float fall = -ray.Direction.Normalised().Y, height = ray.Origin.Y - _creature->Owner().Position().Y;
  return ray.Origin + ray.Direction.Normalised() * (fall > 0.01f ? height / fall : 100);
}

// The dart comes from aside: flown to the ground, it would pass whatever stands before it.
Vector3 DroneController::InSight() const { return CreatureInSight().value_or(AimedAt()); }

std::optional<Vector3> DroneController::CreatureInSight() const {
  const auto target = TargetInSight();
  return target ? target : _creature->Meet(_camera->ViewRay({0.5f, 0.5f}).Origin, AimedAt());
}

std::optional<Vector3> DroneController::TargetInSight() const {
  return _creature->Target().Meet(_camera->ViewRay({0.5f, 0.5f}).Origin, AimedAt());
}

// --- The flight

float DroneController::Accelerate(float speed, float drag, float seconds) const {
  const float change = _setting.Deceleration * seconds;
  float highest = _setting.MaxSpeed;
  if (drag != 0) {
    speed += (drag > 0 ? _setting.Acceleration : -_setting.Acceleration) * seconds;
    highest *= Clamp01(std::fabs(drag) / _setting.MaxSpeedUnit);
  } else {
    speed = std::fabs(speed) > change ? speed - std::copysign(change, speed) : 0;
  }
  return Clamp(speed, -highest, highest);
}

void DroneController::Move(Vector2 drag, float seconds) {
  const Vector2 speedBefore =
      std::exchange(_speed, {Accelerate(_speed.X, drag.X, seconds), Accelerate(_speed.Y, drag.Y, seconds)});
  Swing(speedBefore, seconds);
  Vector3 place = Owner().LocalPosition;
  if (_speed.Length() < 1e-5f) {
    const auto time = static_cast<float>(GetWorld().Clock.Time());
    const Vector3 wind = _setting.FloatingSpeed * time;
    place += _setting.FloatingAmplitude * Vector3(std::sin(wind.X), std::sin(wind.Y), std::sin(wind.Z));
  } else {
    place += Vector3(_speed.X, 0, _speed.Y) * seconds;
  }
  const Vector2 radius = _setting.MovementRadius;
  place.X = Clamp(place.X, _start.X - radius.X, _start.X + radius.X);
  place.Z = Clamp(place.Z, _start.Z - radius.Y, _start.Z + radius.Y);
  _edges = {place.X == _start.X - radius.X, place.X == _start.X + radius.X, place.Z == _start.Z - radius.Y,
            place.Z == _start.Z + radius.Y};
  Owner().LocalPosition = place;
}

// The camera hangs below the drone. It swings around what is in the middle of the view, so that nobody misses by it.
void DroneController::Swing(Vector2 speedBefore, float seconds) {
  _swingAside.Step(speedBefore.X, _speed.X, seconds);
  _swingAhead.Step(speedBefore.Y, _speed.Y, seconds);
  const auto tilted = [](float pitch) {
    return Engine::Quaternion::FromEuler(pitch, 0, 0) * Vector3(0, 0, 1);
  };
  const float pitch = PITCH + _swingAhead.Angle();
  Eye().LocalRotation = Engine::Quaternion::FromEuler(pitch, 0, _swingAside.Angle());
  Eye().LocalPosition = _eyePlace + (tilted(PITCH) - tilted(pitch)) * AIMS_AHEAD;
}

// A finger that is still held aside doesn't send it away again: it drags anew. One that is lifted fires only at the creature.
void DroneController::PullBack(float seconds) {
  const std::vector<Engine::Touch> touches = Engine::Touches::Of(GetWorld()).All();
  if (touches.empty() || IsOver(touches.front())) {
    _isCharged = _isCharged && CreatureInSight();
    ReadDrag();
  }
  if (!touches.empty()) _touchOrigin = touches.front().Position;
  _speed = {};
  const Vector3 creature = _creature->Owner().LocalPosition;
  Vector3& place = Owner().LocalPosition;
  const float progress = Clamp01(seconds * float(_pullSpeed));
  place.X = Engine::Lerp(place.X, creature.X - _offset.X, progress);
  place.Z = Engine::Lerp(place.Z, creature.Z - _offset.Y, progress);
}

// The view narrows as the player aims near the creature.
void DroneController::Zoom() {
  const Vector3 way = AimedAt() - _creature->Owner().LocalPosition;
  const float nearness = 1 - Clamp01(std::hypot(way.X, way.Z) / _setting.FocusDistance);
  _camera->FieldOfView = Engine::Lerp(FIELD_OF_VIEW, _setting.FocusFov, nearness);
}

}  // namespace Zal
