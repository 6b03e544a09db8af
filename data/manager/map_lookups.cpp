// Where the data manager finds what stands on the map: by authored data alone, and by the running live
// events.
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/map/map_object_config.h"

namespace Zal {

DataManager::MapObjectChoice DataManager::GetDefaultConfigForPlaces(
    const MapPlace& place, const std::function<int32_t(const std::string&)>& countInCell) {
  const Ptr<MapObjectConfigManager> objects = Data.MapObjectConfigManager.Get();
  if (!objects) return {};
  const bool isSubscriber = RunningGame::Current().HasActiveSubscription();
  MapObjectChoice choice;
  int32_t highestPriority = -1;
  for (const auto& link : isSubscriber ? objects->VipConfigs : objects->DefaultConfigs) {
    const Ptr<MapObjectConfig> config = link.Get();
    if (!config || config->Priority <= highestPriority) continue;
    if (countInCell(link.Guid) >= config->LimitPerCell || !config->IsConfigValidForLocation(place)) continue;
    highestPriority = config->Priority;
    choice = {link.Guid, config};
  }
  return choice;
}

Ptr<IMapObjectConfig> DataManager::GetMapObjectConfig(const std::string& guid) {
  if (Ptr<MapObjectConfig> authored = Data.MapObjectConfig.Find(guid)) return authored;
  const Ptr<IMapObjectConfig>* const ofEvent = EventMapObjectConfigs.Find(guid);
  return ofEvent ? *ofEvent : nullptr;
}

Ptr<IPveChallengeData> DataManager::GetPVEChallenge(const std::string& guid) {
  if (guid.empty()) return nullptr;
  if (Ptr<PVEChallengeData> authored = Data.PVEChallengeData.Find(guid)) return authored;
  for (const auto& [_, config] : EventMapObjectConfigs) {
    for (const Ptr<IMapObjectFeature>& feature : config->GetFeatureList()) {
      const auto challenge = feature.As<IPveChallengeFeature>();
      if (challenge && challenge->GetPveChallengeDataGuid() == guid) return challenge->GetPvEChallengeData();
    }
  }
  return nullptr;
}

}  // namespace Zal
