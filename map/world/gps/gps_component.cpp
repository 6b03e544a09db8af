#include "map/world/gps/gps_component.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/map/map_layer_data.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/gps/gps_popups.h"
#include "map/world/gps/location_permissions.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::LocationStatus;

namespace {

constexpr double GPS_UPDATE_FREQUENCY = 1, PROVIDER_UPDATE_FREQUENCY = 10;  // seconds
constexpr float ACCURACY = 5, FALLBACK_ACCURACY = 500;                      // metres

Engine::LocationService& Service() { return Engine::World::Current().Get<Engine::Device>().Location; }

}  // namespace

GpsComponent::PositionChanged GpsComponent::GpsPositionChangedEvent;

bool GpsComponent::IsAllowed() {
  const RunningGame& game = RunningGame::Current();
  return !game.IsChild() && (game.IsTutorialComplete() || LocationPermissions::GetLocationPermissionState() ==
                                                              LocationPermissionState::Granted);
}

bool GpsComponent::IsRunning() { return Service().Exists && Service().Status() == LocationStatus::Running; }

Engine::LocationFix GpsComponent::GetCurrentLocation() {
  return IsRunning() ? Service().LastFix() : Engine::LocationFix();
}

void GpsComponent::Stop() { Service().Stop(); }

// Players who haven't been asked yet are asked when they first see the map.
void GpsComponent::OnCreated() {
  _listeners.Add(EventDelegate::LocationPermissionReceived, [this](LocationPermissionState state) {
    if (state != LocationPermissionState::Granted && RunningGame::Current().IsTutorialComplete())
      Start(TellOfRefusal());
  });
  if (IsAllowed() && LocationPermissions::GetLocationPermissionState() == LocationPermissionState::NotGranted)
    LocationPermissions::RequestLocationPermissions(false);
}

Engine::Routine GpsComponent::TellOfRefusal() {
  co_await Engine::NextFrame();
  if (!PopupManager::IsValid() || PopupManager::Instance().IsPopupOpen(PopupGpsDisconnected::POPUP_ID))
    co_return;
  PopupManager::Instance().Show(PopupGpsDisconnected::POPUP_ID);
}

void GpsComponent::OnPauseChanged(bool isPaused) {
  if (isPaused) Service().Stop();
  GetWorld().Get<Engine::Preferences>().SetInteger("GPS_HasItBeenPaused", isPaused);
}

void GpsComponent::OnFrame() {
  if (GetWorld().IsPaused() || GetWorld().Clock.Time() < _nextUpdate || !IsAllowed()) return;
  if (GameStateController::IsValid() && !IsAt(GameState::MainMenu)) return;
  _nextUpdate = GetWorld().Clock.Time() + GPS_UPDATE_FREQUENCY;
  CheckGpsStatus();
}

void GpsComponent::CheckGpsStatus() {
  FollowPermission();
  if (Service().Exists) {
    KeepServiceRunning();
    TellStatus();
    TellPosition();
    TellMocking();
  }
  ShowAlertBanner();
}

// A service that broke down is started again, like one that was stopped.
void GpsComponent::KeepServiceRunning() {
  const LocationStatus status = Service().Status();
  if (!Service().IsEnabledByUser || _lastPermission != LocationPermissionState::Granted) return;
  if (status != LocationStatus::Stopped && status != LocationStatus::Failed) return;
  LogWrapper::Log(status == LocationStatus::Failed ? "Location FENRIXGPS Failed:"
                                                   : "Location FENRIXGPS Stopped:");
  const bool isFine = LocationPermissions::GetPermissionState(LocationPermissions::Type::Location) ==
                      LocationPermissionState::Granted;
  const float accuracy = isFine ? ACCURACY : FALLBACK_ACCURACY;
  Service().Start(accuracy, accuracy);
}

void GpsComponent::TellStatus() {
  const LocationStatus status = Service().Status();
  const bool isEnabled = Service().IsEnabledByUser;
  if (status == _lastStatus && isEnabled == _lastIsEnabledByUser) return;
  _lastStatus = status;
  _lastIsEnabledByUser = isEnabled;
  EventDelegate::OnGpsLocationStatus(isEnabled, status);
}

void GpsComponent::TellPosition() {
  const Engine::LocationFix now = GetCurrentLocation();
  if (!_lastIsEnabledByUser || !IsRunning() || now.Timestamp == _lastLocation.Timestamp) return;
  GpsPositionChangedEvent.Raise(now, std::exchange(_lastLocation, now));
}

void GpsComponent::TellMocking() {
  const bool isMocked = Service().IsMocked;
  if (std::exchange(_wasMocked, isMocked) != isMocked)
    EventDelegate::FireMockLocationStatusChangedEvent(isMocked);
}

// The system's sheet may lie over the game without pausing it.
void GpsComponent::FollowPermission() {
  _lastPermission = LocationPermissions::GetLocationPermissionState();
  const bool isGranted = _lastPermission == LocationPermissionState::Granted;
  if (_wasGranted == isGranted) return;
  const bool isFirst = !_wasGranted;
  _wasGranted = isGranted;
  if (!isGranted) Service().Stop();
  if (const auto layers = GetConfiguration<MapLayerSystemConfig>())
    layers->SetMapLayer(isGranted ? Layer::Base : Layer::GpsLess);
  if (!isFirst && RunningGame::Current().IsTutorialComplete()) EventDelegate::ReloadMap();
}

void GpsComponent::ShowAlertBanner() const {
  if (!GpsAlertBanner) return;
  const bool isFine = Service().IsEnabledByUser && IsRunning();
  GpsAlertBanner->SetActive(!isFine && !GpsLessManager::IsGpsLessModeActive());
}

void GpsBatterySaveManager::OnFrame() {
  if (GetWorld().Clock.Time() < _nextUpdate) return;
  _nextUpdate = GetWorld().Clock.Time() + PROVIDER_UPDATE_FREQUENCY;
  if (!RunningGame::Current().IsTutorialComplete()) return;
  const std::vector<std::string>& providers = Service().Providers;
  if (!Engine::Contains(providers, "gps") && !GpsLessManager::IsGpsLessModeActive())
    EventDelegate::OnShowGpsAccuracyBanner();
  if (providers == _locationProviders) return;
  _locationProviders = providers;
  EventDelegate::FireLocationProviderUpdated(providers);
}

}  // namespace Zal
