#include "map/world/radar_manager.h"

#include "data/manager/data_manager.h"
#include "engine/interface/touches.h"
#include "events/map_events.h"
#include "events/reward_events.h"
#include "events/session_events.h"
#include "events/settings_events.h"
#include "map/world/location_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

void RadarManager::Describe(Engine::Fields& fields) {
  fields("_soundManager", _soundManager);
  fields("_mapObjectAnchor", _mapObjectAnchor);
  fields("_dinoAnchor", _dinoAnchor);
  fields("_rotationZone", _rotationZone, Engine::LeftEmpty{});
  fields("_sleepModeDistance", _sleepModeDistance);
  fields("_sleepModeTime", _sleepModeTime);
}

void RadarManager::OnCreated() {
  const auto& settings = DataManager::Instance().Data.RadarSettings;
  if (settings) ReadSettings(*settings.Get());
  _listeners.Add(EventDelegate::UserDisconnected, [] { IsClickable = true; });
  _listeners.Add(EventDelegate::OpenFocusMapObjectEvent,
                 [this](const std::string&, MapObjectType, const Engine::Ref<Engine::SceneObject>&) {
                   SetRadarInputsBlocked(true);
                 });
  _listeners.Add(EventDelegate::CloseFocusMapObjectEvent,
                 [this](const std::string&, MapObjectType) { SetRadarInputsBlocked(false); });
  // The town itself stays.
  _listeners.Add(EventDelegate::SetVisibilityInFtueEvent, [this](bool isVisible) {
    _mapObjectAnchor->SetActive(isVisible);
    _dinoAnchor->SetActive(isVisible);
  });
  SetRadarInputsBlocked(false);  // a close-up on the map before may not have ended
  EventDelegate::FireRadarManagerAwake();
}

void RadarManager::ReadSettings(const RadarSetting& settings) {
  const auto squared = [](float distance) { return distance * distance; };
  _radarRangeRarityDict = settings.GenerateRadarRangeRarityDictionnaryFromList();
  _mapObjectShortRangeMaxDistanceSq = squared(settings.MapObjectShortRangeMaxDistance);
  _mapObjectLongRangeMaxDistanceSq = squared(settings.MapObjectLongRangeMaxDistance);
  _mapObjectVipLongRangeMaxDistanceSq = squared(settings.MapObjectVipLongRangeMaxDistance);
  _supplyDropLongVisibleRangeSq = squared(settings.SupplyDropLongVisibleRange);
  _sleepModeDistanceSq = squared(_sleepModeDistance);
}

bool RadarManager::isOnTheMap() const {
  if (!_rotationZone) return false;
  const std::vector<Engine::Touch> touches = Engine::Touches::Of(GetWorld()).All();
  return !touches.empty() && _rotationZone->WorldRectangle().Contains(touches.front().Position);
}

void RadarManager::SetRadarInputsBlocked(bool isBlocked) {
  IsClickable = !isBlocked;
  if (!UIManager::IsValid()) return;
  _bars = isBlocked ? InputBlock("Close-up on the map", {"TopBar", "BottomBar"}) : InputBlock();
  EventDelegate::FireSetInventoryButtonInteractable(!isBlocked);
  EventDelegate::FireSetMailNewsButtonInteractable(!isBlocked);
}

bool RadarManager::StaysInView(int64_t end, int64_t now) {
  // A session that was lost has freed the map behind the view.
  const bool isLooking = !IsClickable || (PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen());
  return isLooking && now <= end + 45;
}

const OrvLatLng& RadarManager::GetCurrentPlayerLatLng() const {
  return LocationManager::Instance().CurrentPlayerLatLng();
}

void RadarManager::InitCurrentPosition(Engine::Vector3 position) {
  LocationManager& locations = LocationManager::Instance();
  locations.InitCurrentVectPosition(position);
  locations.InitCurrentLatLngPosition(MapService().FromVector3ToLatLng(position));
}

bool RadarManager::SupplyDropVibration() {
  return DataManager::Instance().Data.RadarSettings->SupplyDropVibration;
}
float RadarManager::MinimumDistanceBetweenLocation() {
  return DataManager::Instance().Data.RadarSettings->MinimumDistanceBetweenLocation;
}

}  // namespace Zal
