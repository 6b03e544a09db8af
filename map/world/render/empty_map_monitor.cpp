#include "map/world/render/empty_map_monitor.h"

#include "core/logging/log_handler.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "map/world/gps/gps_popups.h"
#include "map/world/gps/location_permissions.h"
#include "map/world/radar_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Map.EmptyMapMonitor");

size_t CreaturePoints() { return RadarManager::Instance().DinoAnchor().ChildCount(); }
size_t MapObjects() { return RadarManager::Instance().MapObjectAnchor().ChildCount(); }

// Before the player has answered, nobody knows where he is.
bool IsPlayerAskedWhereHeIs() {
  return LocationPermissions::IsRequestingPermissionInProgress() ||
         (PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen(PopupGpsDisconnected::POPUP_ID));
}

}  // namespace

void EmptyMapMonitor::OnFirstFrame() {
  const auto settings = GetConfiguration<RadarSetting>();
  if (!settings || _reloadRetries >= settings->EmptyMonitorMaxAttempts ||
      !RunningGame::Current().IsTutorialComplete())
    return StopMonitor();
  _timeToMonitor = GetWorld().Clock.Time() + settings->EmptyMonitorSecondsBeforeCheck;
}

void EmptyMapMonitor::OnFrame() {
  if (IsPlayerAskedWhereHeIs()) return OnFirstFrame();  // counts from his answer on
  if (GetWorld().Clock.Time() < _timeToMonitor) return;
  StopMonitor();
  if (RadarManager::IsValid() && CreaturePoints() > 0 && MapObjects() > 0) return;
  Logger.LogError("Map is still empty after delay." + Report());
  _reloadRetries++;
  EventDelegate::ReloadMap();
}

std::string EmptyMapMonitor::Report() {
  if (!RadarManager::IsValid()) return "\nRadarManager doesn't exist.";
  const OrvLatLng& place = RadarManager::Instance().GetCurrentPlayerLatLng();
  return "\nCurrent Lat/Lng: (" + std::to_string(place.Lat) + ", " + std::to_string(place.Lng) +
         ")\nDinoPointController count : " + std::to_string(CreaturePoints()) +
         "\nMapObjectControllerBase count : " + std::to_string(MapObjects());
}

}  // namespace Zal
