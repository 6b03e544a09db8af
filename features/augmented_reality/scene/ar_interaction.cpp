#include "features/augmented_reality/scene/ar_interaction.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/scene/world.h"
#include "features/augmented_reality/scene/plane_selector.h"
#include "platform/ar/ar_point_cloud.h"

namespace Zal {

using Engine::Vector2;

namespace {

// From the first finger to the second one.
Vector2 Between(const std::vector<Engine::Touch>& fingers) {
  return fingers[1].Position - fingers[0].Position;
}

// In degrees, against the clock.
float Turned(Vector2 from, Vector2 to) {
  const float angle = std::atan2(from.X * to.Y - from.Y * to.X, from.X * to.X + from.Y * to.Y);
  return angle * 180 / std::numbers::pi_v<float>;
}

}  // namespace

void ARInteraction::Describe(Engine::Fields& fields) {
  fields("_spawner", _spawner, Engine::OnSameObject{});
  fields("TimeToBeginTranslation", TimeToBeginTranslation);
  fields("ScaleThreshold", ScaleThreshold);
}

void ARInteraction::OnFrame() {
  const Fingers fingers = Engine::Touches::Of(GetWorld()).All();
  if (!_spawner->Stand()) return void(_last.clear());
  if (fingers.size() == _last.size()) {
    if (!fingers.empty()) Update(fingers);
  } else if (fingers.empty()) {
    // A touch that the device has taken back is no tap.
    const bool isTap = _gesture == Gesture::Tap && _last[0].Phase != Engine::TouchPhase::Cancelled;
    _gesture = Gesture::None;
    if (isTap) Answer();
  } else {
    Begin(fingers);
  }
  _last = fingers;
}

void ARInteraction::Begin(const Fingers& fingers) {
  const double now = GetWorld().Clock.UnscaledTime();
  if (_last.empty()) {
    _holdBegan = now;
    const bool isOnInterface = bool(Engine::InterfaceInput::Of(GetWorld()).ObjectAt(fingers[0].Position));
    _gesture = isOnInterface ? Gesture::Ignored : fingers.size() == 1 ? Gesture::Tap : Gesture::None;
    return;
  }
  if (_gesture == Gesture::Ignored) return;
  // A finger that joins one that has stayed turns the creature.
  const bool isTurned =
      _last.size() == 1 && fingers.size() == 2 && now >= _holdBegan + TimeToBeginTranslation;
  _gesture = isTurned ? Gesture::Rotate : Gesture::None;
}

void ARInteraction::Update(const Fingers& fingers) {
  if (_gesture == Gesture::Tap && TranslationEnabled &&
      GetWorld().Clock.UnscaledTime() >= _holdBegan + TimeToBeginTranslation)
    _gesture = Gesture::Translate;
  if (_gesture == Gesture::Translate) return Move(fingers[0].Position);
  if (fingers.size() != 2) return;
  Engine::SceneObject& stand = *_spawner->Stand();
  const Vector2 before = Between(_last), after = Between(fingers);
  if (_gesture == Gesture::Rotate) {
    stand.LocalRotation = stand.LocalRotation * Engine::Quaternion::FromEuler(0, -Turned(before, after), 0);
    return;
  }
  const float change = after.Length() - before.Length();
  if (_gesture == Gesture::None && ScaleEnabled && std::abs(change) >= ScaleThreshold)
    _gesture = Gesture::Scale;
  if (_gesture != Gesture::Scale || before.Length() < 1) return;
  constexpr float SMALLEST = 0.1f, LARGEST = 8;
  const float scale = stand.LocalScale.X * after.Length() / before.Length();
  stand.LocalScale = Engine::Vector3(1, 1, 1) * std::clamp(scale, SMALLEST, LARGEST);
  ScaleChanged.Raise();
}

// In two ways by turns, unless it is busy.
void ARInteraction::Answer() {
  const auto& creature = _spawner->Creature();
  if (!creature || creature->IsAnimationPlaying()) return;
  if (_nextIsInteraction) {
    creature->Interact();
  } else {
    creature->LevelUp();
  }
  _nextIsInteraction = !_nextIsInteraction;
}

// To where the finger points on the floor.
void ARInteraction::Move(Vector2 finger) {
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!camera) return;
  const Vector2 size = Engine::InterfaceSystem::Of(GetWorld()).ScreenSize;
  const Engine::Ray ray = camera->ViewRay({finger.X / size.X, finger.Y / size.Y});
  Engine::SceneObject& stand = *_spawner->Stand();
  const auto place = PlaneSelector(stand.Position().Y).PointOn(ray);
  if (place && ArPointCloud::IsKnown(*place)) stand.SetPosition(*place);
}

void ARInteraction::DestroySelectedObjectOnDrag() {
  if (_gesture == Gesture::Translate) _spawner->DestroyDino();
}

}  // namespace Zal
