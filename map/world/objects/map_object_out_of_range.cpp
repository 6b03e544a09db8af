#include "map/world/objects/map_object_out_of_range.h"

#include "content/bundles/asset_bundle_manager.h"
#include "core/util/localize.h"
#include "data/records/map/map_object_config.h"
#include "engine/rendering/camera.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "map/world/gps/gps_popups.h"
#include "map/world/location_manager.h"
#include "map/world/objects/supply_drop_models.h"
#include "map/world/places/playable_location_manager.h"
#include "map/world/radar_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr double SECONDS_BETWEEN_LOOKS = 5;

}  // namespace

// --- A marker

void MapObjectOutOfRangeController::Describe(Engine::Fields& fields) {
  fields("_mainGo", _mainGo);
  fields("_radius", _radius);
}

void MapObjectOutOfRangeController::ArrangeTemplate() {
  _mainGo->Mesh = SupplyDropModels::Pointer();
  Engine::Collider& collider = Owner().Add<Engine::Collider>();
  collider.Centre = {0, 40, 0};
  collider.Size = {50, 80, 50};
}

void MapObjectOutOfRangeController::Setup(const Ptr<PartnerPlaces::PartnerEntry>& partner,
                                          const Ptr<IPointOfInterestEvent>& event) {
  _partnerEntry = partner;
  _partnerEvent = event;
  _objectWorldPos = RadarManager::Instance().MapService().FromLatLngToVector3(partner->centerPoint.latitude,
                                                                              partner->centerPoint.longitude);
}

void MapObjectOutOfRangeController::Follow(Vector3 player) {
  const Vector3 way = _objectWorldPos - player;
  const float distance = way.Length();
  Owner().SetActive(distance > _radius);
  if (distance <= _radius) return;
  Vector3 place = player + way * (_radius / distance);
  place.Y = 0;
  Owner().SetPosition(place);
  if (const auto camera = Engine::Camera::Main(GetWorld())) {
    const Vector3 back = camera->Owner().Position() - place;
    Owner().SetRotation(Engine::Quaternion::LookRotation({back.X, 0, back.Z}));
  }
}

bool MapObjectOutOfRangeController::isInteractive() const {
  return MapObjectControllerBase::isInteractive() &&
         !(PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen());
}

// What the event calls its objects.
std::string MapObjectOutOfRangeController::Title() const {
  std::string title;
  for (const auto& feature : _partnerEvent->GetConfiguration()->GetFeatureList()) {
    if (const auto name = feature.As<ILocalizedNameFeature>())
      title = Localize(name->GetNameLocalizationId());
  }
  return title;
}

void MapObjectOutOfRangeController::Click() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(MapObjectOutOfRangePopup::TITLE_KEY, Title());
  parameters->addParam(MapObjectOutOfRangePopup::ADDRESS_KEY, _partnerEntry->partnerAddress);
  PopupManager::Instance().Show(MapObjectOutOfRangePopup::POPUP_ID, parameters);
}

// --- All markers

// It also hears what ends while the map is away.
void OutOfRangeMarkers::OnCreated() {
  _listeners.Add(EventDelegate::PointOfInterestEventEnd,
                 [this](const Ptr<IPointOfInterestEvent>& event) { Remove(event->GetTrackingId()); });
}

void OutOfRangeMarkers::OnFrame() {
  if (!RadarManager::IsValid() || !RadarManager::Instance().HasMapService()) return;
  const double now = GetWorld().Clock.Time();
  if (now >= _nextLook) {
    _nextLook = now + SECONDS_BETWEEN_LOOKS;
    FindPartners();
  }
  for (const auto& [_, marker] : _markers) {
    if (marker) Place(*marker);
  }
}

void OutOfRangeMarkers::Place(MapObjectOutOfRangeController& marker) const {
  // While the player looks closely at something, they would stand before it.
  if (!RadarManager::IsClickable) return marker.Owner().SetActive(false);
  marker.Follow(LocationManager::Instance().CurrentPlayerVectPosition());
}

// Another shop may be nearer by now.
void OutOfRangeMarkers::FindPartners() {
  if (!PointOfInterestEventManager::IsValid() || !PlayableLocationManager::IsValid()) return;
  const PointOfInterestEventManager& events = PointOfInterestEventManager::Instance();
  const OrvLatLng here = RadarManager::Instance().GetCurrentPlayerLatLng();
  const auto place = PlayableLocationWrapper::CreateForCurrentSystem("", here.Lat, here.Lng, 0, {}, 0);
  for (const auto& event : events.ActivePointOfInterestEvents()) {
    if (!event->GetCanShowOutOfRange() || !events.IsValidPartnerEvent(*event)) continue;
    SetMarker(event, PlayableLocationManager::Instance().Partners().GetNearestPartner(*place));
  }
}

void OutOfRangeMarkers::SetMarker(const Ptr<IPointOfInterestEvent>& event,
                                  const Ptr<PartnerPlaces::PartnerEntry>& partner) {
  const auto known = _markers.find(event->GetTrackingId());
  if (known != _markers.end() && known->second && known->second->Partner() == partner) return;
  Remove(event->GetTrackingId());
  const auto asset = event->GetPrefabOutOfRange();
  if (!partner || !asset) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<SceneObject>(
      Engine::Ref<Engine::Component>(*this), asset,
      [this, event, partner](const Engine::Asset& loaded, const std::string&) {
        const Engine::Ref<SceneObject> original = loaded.As<SceneObject>();
        const auto known = original ? original->Get<MapObjectOutOfRangeController>() : nullptr;
        if (!known || !RadarManager::IsValid()) return;
        Remove(event->GetTrackingId());
        auto& marker = Engine::Instantiate(*known, &RadarManager::Instance().MapObjectAnchor());
        marker.Setup(partner, event);
        Place(marker);
        _markers[event->GetTrackingId()] = marker;
      });
}

void OutOfRangeMarkers::Remove(const std::string& eventId) {
  const auto marker = _markers.find(eventId);
  if (marker == _markers.end()) return;
  if (marker->second) GetWorld().Destroy(marker->second->Owner());
  _markers.erase(marker);
}

}  // namespace Zal
