#include "devtools/menus/map/gps_less_menu.h"

#include <array>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/gps_less_data.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/framework/record_options.h"
#include "events/debug_menu_events.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/gps/location_permissions.h"
#include "map/world/location_manager.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

std::vector<DebugOption> Locations() {
  std::vector<DebugOption> options;
  for (const auto& [guid, location] : DataManager::Instance().GetAllValidGpsLessLocations())
    options.push_back({location->DevName, guid});
  return options;
}

void SwitchMode() {
  const bool isActive = GpsLessManager::IsGpsLessModeActive();
  const bool isRefused =
      RunningGame::Current().IsChild() || (isActive && !GpsLessManager::AreGpsPermissionsGranted());
  if (isRefused) return DebugFactory::Tell("The player may not be located.");
  GpsLessManager::Instance().SetGpsLessModeOverride(!isActive);
  EventDelegate::FireCloseDebugMenu();
}

void GoTo(const std::string& guid) {
  const auto location = DataLink<GpsLessLocationData>(guid).Get();
  if (!location) return;
  constexpr double NEAR = 1000;  // metres
  const OrvLatLng place{location->GetLatitude(), location->GetLongitude()};
  if (GeolocUtils::DistanceInMeter(LocationManager::Instance().Origin(), place) <= NEAR)
    return DebugFactory::Tell("The player is there.");
  GpsLessManager::Instance().GoTo(guid);
  EventDelegate::FireCloseDebugMenu();
}

void ForceMigration() {
  LogWrapper::Log("Setting GPSLess migration status to false");
  PlayerSave::Instance().PlayerStatus->GpsLessMigrationStatus = false;
  GpsLessManager::Instance().ForceNewLocation = true;
}

}  // namespace

void ShowGpsLessMenu(DebugMenu& menu) {
  constexpr std::array PERMISSIONS = {"NotGranted", "Granted", "Denied", "Restricted", "NotEnabled"};
  menu.Value("Mode", GpsLessManager::IsGpsLessModeActive() ? "GPS-LESS" : "NORMAL");
  menu.Value("Permission", PERMISSIONS.at(size_t(LocationPermissions::GetLocationPermissionState())));
  menu.Button("Switch mode", &SwitchMode);
  menu.Choice("Go to", NameOfOption(Locations(), PlayerSave::Instance().PlayerStatus->GpsLessLocationGuid),
              &Locations, &GoTo);
  const char* const isForced = GpsLessManager::Instance().ForceNewLocation ? "True" : "False";
  menu.Button(Orvex::Format("Force Migration ({0})", isForced), &ForceMigration);
}

}  // namespace Zal
