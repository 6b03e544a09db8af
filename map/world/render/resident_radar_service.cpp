#include "map/world/render/resident_radar_service.h"

#include "core/device/low_memory_handler.h"
#include "events/start_up_events.h"
#include "map/world/map_parts.h"
#include "map/world/render/empty_map_monitor.h"
#include "session/services/kill_switch_manager.h"

namespace Zal {

void RadarMap::Describe(Engine::Fields& fields) {
  fields("_radarManager", _radarManager);
  fields("_gps", _gps);
  fields("_gpsProviders", _gpsProviders);
  fields("_avatar", _avatar);
  fields("_creator", _creator);
  fields("_speedWarning", _speedWarning);
}

void ResidentRadarService::OnCreated() {
  _listeners.Add(EventDelegate::BootstrapEndEvent, [](const auto&) { EmptyMapMonitor::ResetRetries(); });
}

bool ResidentRadarService::MayStay() {
  if (LowMemoryHandler::IsValid() && LowMemoryHandler::Instance().IsLowMemoryDevice()) return false;
  return !KillSwitchManager::IsValid() || !KillSwitchManager::Instance().GetConfig().ResidentRadar;
}

void ResidentRadarService::EnableMap(bool enable) {
  if (!enable && !MayStay()) return DestroyMap();
  if (enable && !_map) {
    _map = Engine::Instantiate(Engine::Template<RadarMap>(), &Owner());
    for (const auto& add : GetWorld().Get<MapParts>().Add) add(_map->Owner());
  }
  if (_map) _map->Owner().SetActive(enable);
}

// Nothing on it runs any more, not even to the end of the frame: the data may be gone already.
void ResidentRadarService::DestroyMap() {
  if (!_map) return;
  _map->Owner().SetActive(false);
  _old = _map->Owner();
  GetWorld().Destroy(*_old);
  _map = nullptr;
}

}  // namespace Zal
