#include "map/world/render/empty_map_monitor.h"

#include "core/logging/log_handler.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "map/world/gps/gps_popups.h"
#include "map/world/gps/location_permissions.h"
#include "map/world/places/playable_location_manager.h"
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

std::string ReportOfPlaces() {
  if (!PlayableLocationManager::IsValid()) return "\nPlayableLocationManager doesn't exist.";
  const PlayableLocationManager::Cells& cells = PlayableLocationManager::Instance().GetRadarCells();
  size_t places = 0;
  for (const auto& [_, cell] : cells) places += cell->CellPointCollection().size();
  return "\nPlayableLocationManager is valid.\nLong Range Cell count : " + std::to_string(cells.size()) +
         "\nPlayable locations count in all cells : " + std::to_string(places);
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
  const bool isThere = RadarManager::IsValid();
  const OrvLatLng place = isThere ? RadarManager::Instance().GetCurrentPlayerLatLng() : OrvLatLng();
  return (isThere
              ? "\nCurrent Lat/Lng: (" + std::to_string(place.Lat) + ", " + std::to_string(place.Lng) + ")"
              : "\nRadarManager doesn't exist.") +
         ReportOfPlaces() +
         "\nDinoPointController count : " + std::to_string(isThere ? CreaturePoints() : 0) +
         "\nMapObjectControllerBase count : " + std::to_string(isThere ? MapObjects() : 0);
}

}  // namespace Zal
