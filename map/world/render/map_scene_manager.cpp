#include "map/world/render/map_scene_manager.h"

#include "base/values/units_of_time.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/automatic_layout.h"
#include "engine/interface/label.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "map/scents/pheromone_manager.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/radar_manager.h"
#include "map/world/render/resident_radar_service.h"
#include "session/time/network_timer.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void MapAlert::Describe(Engine::Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_message", _message);
}

void MapAlert::SetTexts(const std::string& title, const std::string& detail) {
  _title->SetText(title);
  _message->SetText(detail);
}

void MapSceneManager::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_rotationZone", _rotationZone);
  fields("_gpsAlert", _gpsAlert);
  fields("_mapErrorAlert", _mapErrorAlert);
  fields("_mockAlert", _mockAlert);
  fields("_gpsAccuracy", _gpsAccuracy);
  fields("_news", _news);
  fields("_discountBanner", _discountBanner);
  fields("_scentIcon", _scentIcon);
  fields("_gpsLessButton", _gpsLessButton);
}

void MapSceneManager::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("HudBack");
  // It only says which part of the screen is the map's: touches go through it, to what stands there.
  _rotationZone->SetAlpha(0);
  _rotationZone->IsRaycastTarget = false;
  // Below the tiles at the top, which would hide them.
  for (Engine::SceneObject* part : {&_gpsAlert->Owner(), &_mapErrorAlert->Owner(), &_mockAlert->Owner()}) {
    part->SetActive(false);
    PutPart(*part, {}, {1020, 200});
    Engine::RectOf(*part).SetAnchors({0.5f, 0.79f}, {0.5f, 0.79f});
  }
  Engine::RectTransform& news = Engine::RectOf(*_news);
  news.SetAnchors({0, 0}, {1, 1});
  news.SetSizeDelta({});
  for (Engine::SceneObject* part :
       {&_discountBanner->Owner(), &_scentIcon->Owner(), &_gpsLessButton->Owner()})
    part->SetParent(&_news->Owner(), Engine::KeepPlace::Local);
  // Below the tiles, which may take the whole width, and the alerts.
  PutPart(_scentIcon->Owner(), {}, ConsumableIcon::SIZE);
  Engine::RectOf(*_scentIcon).SetAnchors({0, 0.75f}, {0, 0.75f});
  Engine::RectOf(*_scentIcon).SetAnchoredPosition({100, -110});
  // Below the alert that the device finds nobody. Whoever can turn GPS on there isn't told that its signal is weak.
  PutPart(_gpsLessButton->Owner(), {}, {460, 96});
  PutPart(_gpsAccuracy->Owner(), {}, {780, 90});
  for (Engine::SceneObject* part : {&_gpsLessButton->Owner(), &_gpsAccuracy->Owner()})
    Engine::RectOf(*part).SetAnchors({0.5f, 0.72f}, {0.5f, 0.72f});
  // Above the bar at the bottom and its banners, where the alerts leave it in view.
  _discountBanner->Fold();
  Engine::RectTransform& banner = Engine::RectOf(*_discountBanner);
  banner.SetAnchors({0.5f, Engine::BOTTOM_BAR_SHARE}, {0.5f, Engine::BOTTOM_BAR_SHARE});
  banner.SetAnchoredPosition({0, 120});
}

void MapSceneManager::OnCreated() {
  GpsComponent::GpsAlertBanner = _gpsAlert->Owner();
  _listeners.Add(EventDelegate::FontChange, [this] { ShowTexts(); });
  _listeners.Add(EventDelegate::MapLoadedEvent, [this] { _mapErrorAlert->Owner().SetActive(false); });
  _listeners.Add(EventDelegate::MapErrorLoadEvent, [this] { OnMapErrorLoad(); });
  _listeners.Add(EventDelegate::ReloadMapEvent, [this] {
    ResidentRadarService::Instance().DestroyMap();
    if (Owner().IsActive()) Start(ShowMap());
  });
  _listeners.Add(EventDelegate::UnloadMapEvent, [] { ResidentRadarService::Instance().DestroyMap(); });
  _listeners.Add(EventDelegate::MockLocationStatusChangedEvent, [this](bool isMock) {
    _mockAlert->Owner().SetActive(isMock);
    if (isMock) SetMapVisible(false);
  });
  _hud.Watch([this] {
    _news->Alpha = _hud.IsShown() ? 1 : 0;
    _news->BlocksRaycasts = _hud.IsShown();
  });
  _gpsLessButton->Clicked.Add([] { GpsLessManager::Instance().OnShowGpsIncentivePopup(); });
  ShowTexts();
  if (PheromoneManager::IsValid()) PheromoneManager::Instance().SetMapPheromoneIcon(*_scentIcon);
}

void MapSceneManager::OnDestroyed() { _hud.Stop(); }

void MapSceneManager::ShowTexts() {
  _gpsAlert->SetTexts(Localize("IDS_GPS_DISCONNECTED_TITLE"),
                      Localize("IDS_GPS_DISCONNECTED_NO_SIGNAL_DESC"));
  _mapErrorAlert->SetTexts(Localize("IDS_CLOCK_RESET_ERROR_TITLE"), Localize("IDS_CLOCK_RESET_ERROR_DESC"));
  _mockAlert->SetTexts(Localize("IDS_GPS_MOCKED_TITLE"), Localize("IDS_GPS_MOCKED_DESC"));
}

void MapSceneManager::ShowGpsLessButton() {
  const RunningGame& game = RunningGame::Current();
  const bool isShown =
      game.IsTutorialComplete() && !game.IsChild() && !GpsLessManager::AreGpsPermissionsGranted();
  _gpsLessButton->Owner().SetActive(isShown);
  SetLabel(*_gpsLessButton, Localize("IDS_GPS_TURN_ON"));
}

void MapSceneManager::OnEnabled() { Start(ShowMap()); }

Engine::Routine MapSceneManager::ShowMap() {
  co_await Engine::Until([] { return !ResidentRadarService::Instance().IsMapLeaving(); });
  ShowGpsLessButton();
  ResidentRadarService::Instance().EnableMap(_isMapVisible);
  RadarManager::Instance().SetRotationZone(_rotationZone->Rect());
}

void MapSceneManager::OnDisabled() {
  if (ResidentRadarService::IsValid()) ResidentRadarService::Instance().EnableMap(false);
}

void MapSceneManager::SetMapVisible(bool isVisible) {
  if (std::exchange(_isMapVisible, isVisible) == isVisible || !Owner().IsActive()) return;
  ResidentRadarService::Instance().EnableMap(isVisible);
}

// A clock that is far off may be the reason.
void MapSceneManager::OnMapErrorLoad() {
  const int64_t difference = NetworkTimer::GetServerTime() - Orvex::DateTime::UtcNow().ToUnixMilliseconds();
  _mapErrorAlert->Owner().SetActive(std::abs(difference / Orvex::MS_PER_DAY) >= 8);
}

}  // namespace Zal
