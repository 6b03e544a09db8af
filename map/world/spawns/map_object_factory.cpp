#include "map/world/spawns/map_object_factory.h"

#include <set>

#include "base/values/text.h"
#include "core/singleton/singleton.h"
#include "data/records/events/radar_settings_event.h"
#include "data/records/map/map_object_override.h"
#include "engine/core/log.h"
#include "engine/fields/enumeration_names.h"
#include "events/analytics_events.h"
#include "features/live_events/live_events.h"
#include "map/world/objects/map_object_location.h"
#include "map/world/radar_manager.h"
#include "map/world/spawns/map_object_cache.h"
#include "map/world/spawns/map_object_features.h"

namespace Zal {

using Engine::Ptr;
using Engine::Ref;
using Engine::SceneObject;

namespace {

struct SharedCache : Singleton<SharedCache> {
  MapObjectCache Cache;
};

struct Look {
  std::optional<AssetIdentifier> Asset;
  std::vector<Ptr<IMapObjectFeature>> Features;
};

// While the map is dressed up, an object may be another one.
void DressUp(const IMapObjectConfig& config, RadarSceneSettingEnum setting, Look& look) {
  const std::string fallback = ", instead will use default asset: " + look.Asset->NameWithinBundle();
  const Ptr<MapObjectOverride> others = config.GetMapObjectOverride();
  if (!others) {
    // The same object stands in many places.
    static std::set<std::string> told;
    if (told.insert(look.Asset->NameWithinBundle()).second)
      Engine::LogWarning("Map", "MapObjectConfig::Create() MapObjectOverride is missing" + fallback);
    return;
  }
  for (const Ptr<MapObjectItem>& item : others->MapObjectItemList) {
    if (!item || item->RadarSceneSetting != setting) continue;
    look = {item->Prefab.Get(), {}};
    for (const auto& feature : item->FeatureList) look.Features.push_back(feature.Get());
    return;
  }
  Engine::LogError(
      "Map",
      "MapObjectConfig::Create() MapObjectOverride.MapObjectItemList is missing an element with the radar "
      "scene setting: " +
          Engine::NameOf(setting) + fallback);
}

// What a live event brings may well have no other look.
Look LookOf(const IMapObjectConfig& config, const std::string& eventId) {
  Look look{config.GetMapObjectPrefabAssetId(), config.GetFeatureList()};
  const auto season = LiveEvents<RadarSettingsEvent>::Current();
  const bool hasOthers = eventId.empty() || config.GetMapObjectOverride();
  if (look.Asset && season && hasOthers) DressUp(config, season->RadarSceneSettingEnum, look);
  return look;
}

}  // namespace

MapObjectCache& MapObjectFactory::Cache() { return SharedCache::Instance().Cache; }

void MapObjectFactory::CreateMapObject(const Ptr<IMapObjectConfig>& config, const std::string& prefixId,
                                       const Ptr<PlayableLocationWrapper>& locationEntry,
                                       const Ref<SceneObject>& parent, const Ptr<RadarCell>& radarCell,
                                       const std::string& eventId, OnMapObjectCreated callback) {
  if (!config) return callback(nullptr);
  const Look look = LookOf(*config, eventId);
  const auto fail = [=](const std::string& problem) {
    Engine::LogError("Map", Orvex::Format("Exception : {0} config:  {1} eventId: {2}", problem,
                                          config->GetStringRepresentation(), eventId));
    callback(nullptr);
    const std::string point =
        Orvex::Format("{0},{1} Types : {2}", locationEntry->Latitude(), locationEntry->Longitude(),
                      Orvex::Join(locationEntry->Types(), ", "));
    EventDelegate::FireDebugInfo({{"Exception", problem},
                                  {"config", config->GetStringRepresentation()},
                                  {"point", point},
                                  {"eventId", eventId}},
                                 "MapObjectFactory.CreateMapObject failure");
  };
  if (!look.Asset) return fail("Map Object Prefab is null");

  Cache().Instantiate(*look.Asset, parent, [=](const Ref<SceneObject>& instance, const std::string& problem) {
    if (!instance) return fail(problem);
    MapObjectLocation& location = instance->Add<MapObjectLocation>();
    location.LocationEntry = locationEntry;
    location.Cell = radarCell;
    location.EventId = eventId;
    instance->LocalPosition = RadarManager::Instance().MapService().FromLatLngToVector3(
        locationEntry->Latitude(), locationEntry->Longitude());
    try {
      ExecuteFeatures(*instance, prefixId, look.Features);
    } catch (...) {
      // It wouldn't work, and others may wait for the same model.
      instance->GetWorld().Destroy(*instance);
      return fail(Engine::Describe(std::current_exception()));
    }
    callback(instance);
  });
}

}  // namespace Zal
