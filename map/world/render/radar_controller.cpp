#include "map/world/render/radar_controller.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "commands/map/drone_scores.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "data/records/events/radar_settings_event.h"
#include "engine/device/device.h"
#include "engine/device/screen.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/touches.h"
#include "engine/rendering/camera.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "features/live_events/live_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "map/world/location_manager.h"
#include "map/world/radar_manager.h"
#include "map/world/render/zoom_controller.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

constexpr float ROTATION_SPEED = 4;  // degrees for each one between the finger's places
constexpr float EASE = 0.99f;        // of the way, in a second

// What turns is what carries the camera.
Engine::SceneObject* FindView(const Engine::World& world) {
  const auto camera = Engine::Camera::Main(world);
  return camera ? camera->Owner().Parent() : nullptr;
}

void LetCameraSee(const Engine::World& world, bool sees) {
  if (const auto camera = Engine::Camera::Main(world)) camera->CullingMask = sees ? ~0u : 0;
}

}  // namespace

RadarController::MapTime RadarController::MapTime::Now() {
  const auto season = LiveEvents<RadarSettingsEvent>::Current();
  return {RunningGame::Current().CurrentDayMoment(), RunningGame::Current().TimeOfDay().DayOfWeek(),
          season ? std::optional(season->RadarSceneSettingEnum) : std::nullopt};
}

void RadarController::OnCreated() {
  GetWorld().Get<Engine::Device>().Compass.IsOn = true;
  _rotationMode =
      static_cast<MapRotationMode>(LocalDataManager::Instance().LoadIntEntry(ROTATION_MODE_KEY, 0));
}

void RadarController::OnEnabled() {
  _lastTouch.reset();
  LetCameraSee(GetWorld(), true);
  // Under what covers the whole screen there is nothing to draw.
  _listeners.Add(EventDelegate::ToggleMapPlayerCamera, [this](bool isOn) { LetCameraSee(GetWorld(), isOn); });
  _listeners.Add(EventDelegate::ToggleMapRotationMode, this, &RadarController::NextMapRotationMode);
  _listeners.Add(Engine::InterfaceInput::Of(GetWorld()).PointerDown,
                 [this](const Engine::PointerEvent& touch) { _isFromMap = !touch.Under; });
  _listeners.Add(EventDelegate::MapCreatedEvent, [this] {
    _time = MapTime::Now();
    AskForCatches();
  });
}

// What is caught often enough doesn't show up any more.
void RadarController::AskForCatches() {
  const OrvLatLng& place = RadarManager::Instance().GetCurrentPlayerLatLng();
  GetDinoRarityDailyCatch_Request request;
  request.Latitude = Orvex::ToText(place.Lat);
  request.Longitude = Orvex::ToText(place.Lng);
  Ask(request).Forget();
}

// Another part of the day makes the map anew. So does another day, which comes without a dawn near the poles, another
// season, and another place: far from the map's middle, neither its metres nor its sun are those of where he has flown or
// ridden. That would take away what somebody looks at or is just opening.
void RadarController::CheckTimeAndPlace() {
  constexpr float FAR = 30'000;  // metres
  const bool isBusy = PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen();
  if (!_time || isBusy) return;
  const MapTime now = MapTime::Now();
  const bool isFar = RunningGame::Current().IsTutorialComplete() &&
                     LocationManager::Instance().CurrentPlayerVectPosition().Length() > FAR;
  if (*_time == now && !isFar) return;
  _time = now;
  if (now.Moment == DayMoment::Dawn) AskForCatches();
  EventDelegate::ReloadMap();
}

void RadarController::OnFrame() {
  if (!RadarManager::IsValid()) return;
  FollowFinger();
  if (_rotationMode == MapRotationMode::Gyroscope) FollowHeading();
  CheckTimeAndPlace();
}

// --- Turning the map

void RadarController::SetRotationMode(MapRotationMode mode) {
  _rotationMode = mode;
  LocalDataManager::Instance().SaveSingleEntry(ROTATION_MODE_KEY, static_cast<int32_t>(mode));
}

void RadarController::NextMapRotationMode() {
  SetRotationMode(_rotationMode == MapRotationMode::Manual ? MapRotationMode::Gyroscope
                                                           : MapRotationMode::Manual);
}

bool RadarController::IsInteractive() const {
  const bool isCollecting =
      RewardCollectController::IsValid() && RewardCollectController::Instance().IsCollecting();
  const auto camera = Engine::Camera::Main(GetWorld());
  const auto zoom = camera ? camera->FindSibling<ZoomController>() : nullptr;
  return RadarManager::Instance().isOnTheMap() && !PopupManager::Instance().IsPopupOpen() && !isCollecting &&
         !UIManager::IsPointerOverUiObject() && !(zoom && zoom->IsZooming());
}

// One finger turns the map, and takes it from the device; two of them zoom. What has begun on a button stays with that,
// also when the button goes.
void RadarController::FollowFinger() {
  const std::vector<Engine::Touch> touches = Engine::Touches::Of(GetWorld()).All();
  Engine::SceneObject* const view = FindView(GetWorld());
  if (touches.size() != 1 || !view || !_isFromMap || !IsInteractive()) return _lastTouch.reset();
  if (_rotationMode == MapRotationMode::Gyroscope) SetRotationMode(MapRotationMode::Manual);
  const Engine::Vector2 now = touches.front().Position;
  const Engine::Vector2 before = std::exchange(_lastTouch, now).value_or(now);
  const Engine::Vector3 player = Engine::Camera::Main(GetWorld())->WorldToView(view->Position());
  const Engine::Vector2 screen = Engine::InterfaceSystem::Of(GetWorld()).ScreenSize;
  const float angle = AngleOf(before, now, {player.X * screen.X, player.Y * screen.Y}, screen.X);
  if (angle != 0) view->SetRotation(Engine::Quaternion::AngleAxis(angle, {0, 1, 0}) * view->Rotation());
}

float RadarController::AngleOf(Engine::Vector2 from, Engine::Vector2 to, Engine::Vector2 middle,
                               float screenWidth) {
  const Engine::Vector2 way = to - from;
  const float length = std::hypot(way.X, way.Y), a = std::hypot(from.X, from.Y), b = std::hypot(to.X, to.Y);
  if (length == 0 || a == 0 || b == 0) return 0;
  const float cosine = std::clamp((a * a + b * b - length * length) / (2 * a * b), -1.0f, 1.0f);
  const float angle = std::acos(cosine) * 180 / std::numbers::pi_v<float> * ROTATION_SPEED;
  // Above the player, a finger to the right turns the map the other way than below him; and so at his sides.
  if (std::abs(way.X) > std::abs(way.Y)) return (to.Y > middle.Y) == (way.X > 0) ? -angle : angle;
  if (way.Y == 0) return 0;
  return (to.X > screenWidth / 2) == (way.Y < 0) ? -angle : angle;
}

void RadarController::FollowHeading() {
  Engine::SceneObject* const view = FindView(GetWorld());
  if (!view) return;
  const Engine::Vector3 ahead = view->Forward();
  const Engine::Vector3 wanted =
      Engine::Quaternion::FromEuler(0, GetWorld().Get<Engine::Device>().Compass.TrueHeading, 0) *
      Engine::Vector3(0, 0, 1);
  const Engine::Vector3 next = ahead + (wanted - ahead) * std::min(1.0f, GetWorld().Clock.Delta() * EASE);
  if (std::hypot(next.X, next.Z) > 1e-3f)
    view->SetRotation(Engine::Quaternion::LookRotation({next.X, 0, next.Z}));
}

}  // namespace Zal
