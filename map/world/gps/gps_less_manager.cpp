#include "map/world/gps/gps_less_manager.h"

#include "commands/framework/ask.h"
#include "commands/map/gps_less.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/map/map_layer_data.h"
#include "data/records/map/narrative_data.h"
#include "data/records/settings/gps_less_data.h"
#include "engine/files/preferences.h"
#include "events/map_events.h"
#include "events/settings_events.h"
#include "features/narrative/popup_campaign_dialog.h"
#include "features/unlocks/free_screen.h"
#include "map/geo/geoloc_utils.h"
#include "map/town/town_places.h"
#include "map/world/gps/gps_popups.h"
#include "map/world/gps/location_permissions.h"
#include "map/world/places/playable_location_provider.h"
#include "map/world/places/radar_cell_interface.h"
#include "net/webservices/status.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/player/player_save.h"
#include "ui/popups/once_read.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

constexpr const char* SELECTED_LOCATION_KEY = "GpsLessLocationKey";
constexpr const char* GPS_LESS_OFFSET_LAT_KEY = "GpsLessOffsetLat";
constexpr const char* GPS_LESS_OFFSET_LONG_KEY = "GpsLessOffsetLong";
constexpr const char* GPS_LESS_OFFSET_PLACE_KEY = "GpsLessOffsetPlace";  // for which they were drawn

// As the server's status says; empty when it doesn't know.
std::string ContinentOfPlayer() {
  if (!OrvexNetWrapper::IsUsable()) return "";
  const auto status = OrvexNetWrapper::GetService<OrvexNet::StatusInfo>();
  return status->Info() ? Orvex::ToLower(status->Info()->Continent) : "";
}

}  // namespace

bool GpsLessManager::AreGpsPermissionsGranted() {
  return !RunningGame::Current().IsChild() &&
         LocationPermissions::GetLocationPermissionState() == LocationPermissionState::Granted;
}

bool GpsLessManager::IsGpsLessModeActive() {
  if (RunningGame::Current().IsChild()) return true;
  if (!RunningGame::Current().IsTutorialComplete()) return false;
  // He may still say yes.
  if (LocationPermissions::IsRequestingPermissionInProgress()) return false;
  return !AreGpsPermissionsGranted() || (IsValid() && Instance()._gpsLessModeOverride);
}

Engine::Ptr<GpsLessLocationData> GpsLessManager::GetLocationData() {
  if (_isSaving) return PickByContinent();
  PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  if (!status.GpsLessLocationGuid.empty() && status.GpsLessMigrationStatus && !ForceNewLocation) {
    if (const auto known = DataLink<GpsLessLocationData>(status.GpsLessLocationGuid).GetNoWarning())
      return known;
  }
  const Engine::Ptr<GpsLessLocationData> location = PickByContinent();
  if (!location) {
    LogWrapper::LogError("Couldn't generate a GpsLess location.");
    return nullptr;
  }
  const std::string guid = GetWorld().Get<Engine::Preferences>().GetText(SELECTED_LOCATION_KEY);
  LogWrapper::Log("Generated a new GpsLess location: " + location->DevName + " (" + guid + ")");
  SaveLocation(guid);
  return location;
}

void GpsLessManager::SaveLocation(const std::string& guid) {
  PlayerSave::Instance().PlayerStatus->GpsLessMigrationStatus = true;
  _isSaving = true;
  GpsLessSetMapMode_Request request;
  request.GpsLessLocationGuid = guid;
  request.GpsLessForceMigration = ForceNewLocation;
  Ask(std::move(request)).WhenDone([self = Engine::Ref<GpsLessManager>(*this)] {
    if (self) self->_isSaving = self->ForceNewLocation = false;
  });
}

Engine::Ptr<GpsLessLocationData> GpsLessManager::PickByContinent() {
  const std::string continent = ContinentOfPlayer();
  std::vector<std::pair<std::string, Engine::Ptr<GpsLessLocationData>>> all, near;
  for (const auto& [guid, location] : DataManager::Instance().GetAllValidGpsLessLocations()) {
    all.emplace_back(guid, location);
    if (Orvex::ToLower(location->Continent) == continent) near.emplace_back(guid, location);
  }
  if (all.empty()) return nullptr;
  const auto& [guid, location] =
      near.empty() ? all.front() : near[GetWorld().Random.Range(0, static_cast<int32_t>(near.size()))];
  GetWorld().Get<Engine::Preferences>().SetText(SELECTED_LOCATION_KEY, guid);
  LogWrapper::Log("Random location assignment: got " + location->DevName + " (" + guid + ")");
  return location;
}

// He can't walk to where there is more to do. A live event may take the place of one supply drop, but not of three.
OrvLatLng GpsLessManager::ChooseStart(const GpsLessLocationData& location) {
  constexpr float BESIDE = 0.0003f;  // degrees, so that not all stand on the same spot
  constexpr double REACH = 100;      // metres, from there
  const auto draw = [this](const OrvLatLng& middle, float radius) {
    return OrvLatLng{middle.Lat + GetWorld().Random.Range(-radius, radius),
                     middle.Lng + GetWorld().Random.Range(-radius, radius)};
  };
  const OrvLatLng start = draw({location.GetLatitude(), location.GetLongitude()}, location.Radius);
  const std::vector<OrvLatLng> drops = GetWorld().Get<RadarCellMaker>().SupplyDropsOfTown(start);
  const auto order = [&](const OrvLatLng& drop) {
    const auto near = std::ranges::count_if(
        drops, [&](const OrvLatLng& other) { return GeolocUtils::DistanceInMeter(drop, other) <= REACH; });
    return std::pair(-std::min<int64_t>(near, 3), GeolocUtils::DistanceInMeter(start, drop));
  };
  const auto best = std::ranges::min_element(drops, {}, order);
  if (best == drops.end()) return start;
  // In a street, and not where a drop stands.
  constexpr int TRIES = 50;
  constexpr double ROOM = 12;  // metres
  const auto isFree = [&](const OrvLatLng& place) {
    return !IsAmongHouses(place) && std::ranges::none_of(drops, [&](const OrvLatLng& drop) {
      return GeolocUtils::DistanceInMeter(drop, place) < ROOM;
    });
  };
  OrvLatLng place = draw(*best, BESIDE);
  for (int i = 0; i < TRIES && !isFree(place); i++) place = draw(*best, BESIDE);
  return place;
}

std::optional<OrvLatLng> GpsLessManager::GetStart() {
  const Engine::Ptr<GpsLessLocationData> location = GetLocationData();
  if (!location) return std::nullopt;
  OrvLatLng start{location->GetLatitude(), location->GetLongitude()};
  if (location->Radius <= 0) return start;
  Engine::Preferences& preferences = GetWorld().Get<Engine::Preferences>();
  // Chosen while the usual places are away, it lasts only until they are back.
  const std::string present = location->DevName + (PlayableLocationProvider::UseMapbox() ? "" : " for now");
  const std::string known = preferences.GetText(GPS_LESS_OFFSET_PLACE_KEY);
  if (known != location->DevName && known != present) {
    const OrvLatLng chosen = ChooseStart(*location);
    preferences.SetText(GPS_LESS_OFFSET_PLACE_KEY, present);
    preferences.SetFloat(GPS_LESS_OFFSET_LAT_KEY, static_cast<float>(chosen.Lat - start.Lat));
    preferences.SetFloat(GPS_LESS_OFFSET_LONG_KEY, static_cast<float>(chosen.Lng - start.Lng));
  }
  start.Lat += preferences.GetFloat(GPS_LESS_OFFSET_LAT_KEY);
  start.Lng += preferences.GetFloat(GPS_LESS_OFFSET_LONG_KEY);
  return start;
}

void GpsLessManager::RememberAsKnown(bool isKnown) {
  GpsLessSetInfoPopupSeen_Request request;
  request.GpsLessInfoPopupSeen = isKnown;
  Ask(std::move(request)).Forget();
}

Engine::Routine GpsLessManager::TellOfMode() {
  co_await WaitForFreeScreen(1);
  const auto settings = GetConfiguration<GpsLessConfiguration>();
  if (!settings || !IsGpsLessModeActive()) co_return;  // he may have allowed it meanwhile
  const auto& info =
      RunningGame::Current().IsChild() ? settings->GpsLessModeInfoCoppa : settings->GpsLessModeInfo;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupCampaignDialog::NARRATIVE_DATA, info.Get());
  parameters->addParam(PopupCampaignDialog::CLOSE_BUTTON, false);
  PopupCampaignDialog::OpenPopup(parameters);
  OnceRead(PopupCampaignDialog::POPUP_ID, [] { RememberAsKnown(true); });
}

void GpsLessManager::OnMapCreated() {
  if (!RunningGame::Current().IsTutorialComplete()) return;  // he is told afterwards
  const bool isActive = IsGpsLessModeActive();
  if (isActive == PlayerSave::Instance().PlayerStatus->GpsLessInfoPopupSeen) return;
  if (!isActive) return RememberAsKnown(false);
  if (!_telling.IsRunning()) _telling = Start(TellOfMode());
}

void GpsLessManager::SetGpsLessModeOverride(bool active) {
  _gpsLessModeOverride = active;
  PheromoneSpawnPositionChanged = true;
  if (const auto layers = GetConfiguration<MapLayerSystemConfig>())
    layers->SetMapLayer(active ? Layer::GpsLess : Layer::Base);
  EventDelegate::ReloadMap();
}

void GpsLessManager::GoTo(const std::string& locationGuid) {
  ForceNewLocation = true;
  SaveLocation(locationGuid);
  // It is his before the server has said so.
  PlayerSave::Instance().PlayerStatus->GpsLessLocationGuid = locationGuid;
  _isSaving = ForceNewLocation = false;
  SetGpsLessModeOverride(true);
}

void GpsLessManager::OnFocusBannerClicked() {
  // With the permission, the player has switched the mode on himself, in his settings.
  if (AreGpsPermissionsGranted()) {
    EventDelegate::FireOpenPlayerProfile(PlayerInfoTab::Settings);
  } else {
    ShowGpsIncentivePopup(true);
  }
}

void GpsLessManager::ShowGpsIncentivePopup(bool fromOutOfRange) {
  EventDelegate::FireAllowGpsFromMap(fromOutOfRange);
  PopupManager::Instance().Show(GpsActivatePopup::POPUP_ID);
}

void GpsLessManager::SetFarBannerActive(bool active, const FarBanners& banners) {
  const bool isGpsLess = active && IsGpsLessModeActive(), isChild = RunningGame::Current().IsChild();
  if (banners.Usual) banners.Usual->SetActive(active && !isGpsLess);
  if (banners.GpsLessUnderAge) banners.GpsLessUnderAge->SetActive(isGpsLess && isChild);
  if (banners.GpsLess) banners.GpsLess->SetActive(isGpsLess && !isChild);
}

void GpsLessManager::SetFarBannerTextAndButton(const Engine::Ref<Engine::Text>& text,
                                               const Engine::Ref<Engine::SceneObject>& gpsLessButton) {
  if (!IsGpsLessModeActive()) return;
  const bool isChild = RunningGame::Current().IsChild();
  if (text)
    text->SetText(Localize(isChild ? "IDS_GPSLESS_CHILD_OUT_RANGE" : "IDS_GPSLESS_DEFAULT_OUT_RANGE"));
  if (gpsLessButton) gpsLessButton->SetActive(!isChild);
}

}  // namespace Zal
