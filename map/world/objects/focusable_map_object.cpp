#include "map/world/objects/focusable_map_object.h"

#include "events/map_events.h"
#include "map/world/places/place_reports.h"
#include "map/world/radar_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void FocusableMapObject::OnCreated() {
  MapObjectControllerBase::OnCreated();
  Location = FindSibling<MapObjectLocation>();
  _mapObjectSpawner = Sibling<MapObjectFocusSpawner>();
  _listeners.Add(EventDelegate::OpenFocusMapObjectEvent, this, &FocusableMapObject::OnFocusOpened);
  _listeners.Add(EventDelegate::CloseFocusMapObjectEvent, this, &FocusableMapObject::OnFocusClosed);
}

void FocusableMapObject::OnFirstFrame() {
  if (Location) PlaceReports::ReportPresentedPlace(Type(), Location->LocationId());
}

bool FocusableMapObject::isInteractive() const {
  return MapObjectControllerBase::isInteractive() &&
         !(PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen());
}

void FocusableMapObject::UpdateCullingState(Distance::Value newState) {
  // What the player looks at stays until he is through with it, wherever he is by then. While he looks at something else,
  // it would stand in front of that.
  const bool isSeen = newState != Distance::CulledRange && IsLayerActive() && RadarManager::IsClickable;
  Owner().SetActive(_isFocused || isSeen);
}

void FocusableMapObject::Click() {
  if (_isFocused || !RadarManager::IsClickable) return;
  MapObjectControllerBase::Click();
  _isFocused = true;
  Focus();
  EventDelegate::OnOpenFocusMapObject(Location ? Location->LocationId() : "", Type(), Owner());
  RadarManager::Instance().SoundManager().PlayFlyDroneSfx();
}

bool FocusableMapObject::Is(const std::string& locationId, MapObjectType type) const {
  return _isFocused && type == Type() && Location && Location->LocationId() == locationId;
}

void FocusableMapObject::OnFocusOpened(const std::string& locationId, MapObjectType type,
                                       const Engine::Ref<Engine::SceneObject>&) {
  if (!Is(locationId, type)) Owner().SetActive(false);
}

void FocusableMapObject::OnFocusClosed(const std::string& locationId, MapObjectType type) {
  if (Is(locationId, type)) {
    _isFocused = false;
    _mapObjectSpawner->Despawn();
    LeaveFocus();
  } else if (GetDistanceState() != Distance::CulledRange) {
    Owner().SetActive(IsLayerActive());
  }
}

}  // namespace Zal
