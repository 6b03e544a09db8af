#include "map/world/spawns/map_object_features.h"

#include "base/values/text.h"
#include "commands/map/supply_drop_messages.h"
#include "core/params/crc.h"
#include "data/framework/running_game.h"
#include "data/records/map/map_object_config.h"
#include "engine/core/log.h"
#include "map/world/objects/interaction_cap.h"
#include "map/world/objects/map_object_location.h"
#include "map/world/objects/pve_map_object_controller.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/spawns/map_object_cache.h"
#include "map/world/spawns/map_object_factory.h"
#include "map/world/spawns/radar_cell.h"

namespace Zal {

using Engine::Ptr;
using Engine::SceneObject;

namespace {

// The player's save knows the objects' timers by these.
int64_t TimerIdOf(const std::string& featureId) { return Crc::ToUInt(featureId); }

void MakeSupplyDrop(SceneObject& mapObject, const Ptr<IDefaultSDFeature>& feature,
                    const std::string& featureId) {
  const auto drop = mapObject.GetBelow<SDController>(Engine::Search::All);
  if (!drop) throw Engine::InvalidOperation("The map object is no supply drop: " + mapObject.Name());
  drop->SupplyDrop = MapObjectSave::TimerOf(TimerIdOf(featureId));
  drop->SetupData(feature);
}

void SetUpTower(PvEMapObjectController& tower, const Ptr<IPveChallengeFeature>& feature,
                const std::string& featureId) {
  tower.Timer = MapObjectSave::TimerOf(TimerIdOf(featureId));
  tower.Setup(feature);
}

// Any object may get the tower that the challenge brings.
void MakeChallenge(SceneObject& mapObject, const Ptr<IPveChallengeFeature>& feature,
                   const std::string& featureId) {
  if (const auto tower = mapObject.GetBelow<PvEMapObjectController>(Engine::Search::All))
    return SetUpTower(*tower, feature, featureId);
  const auto model = feature->GetArenaPrefabAssetId();
  if (!model)
    throw Engine::InvalidOperation("The map object is no tower, and gets none: " + mapObject.Name());
  MapObjectFactory::Cache().Instantiate(
      *model, mapObject,
      [feature, featureId](const Engine::Ref<SceneObject>& instance, const std::string& problem) {
        const auto tower = instance ? instance->Get<PvEMapObjectController>() : nullptr;
        if (!tower) return Engine::LogError("Map", "A challenge has no tower: " + problem);
        instance->Add<MapObjectLocation>().Copy(*instance->Parent()->Get<MapObjectLocation>());
        SetUpTower(*tower, feature, featureId);
      });
}

void SpawnCreature(SceneObject& mapObject, const IDinoSpawnerFeature& feature) {
  const MapObjectLocation& location = *mapObject.Get<MapObjectLocation>();
  const Ptr<RadarCell> cell = location.Cell;
  if (!cell) return;
  const Ptr<PlayableLocationWrapper>& place = location.LocationEntry;
  const std::string suffix = location.EventId.empty() ? "" : "_" + location.EventId;
  DinoPointController& point = cell->CreateDino({.PointId = place->PointId(),
                                                 .PlaceId = place->Id() + suffix,
                                                 .CenterPoint = {place->Latitude(), place->Longitude()},
                                                 .PlaceTypes = Orvex::Split(feature.GetPlaceTypes(), ','),
                                                 .CellId = cell->GetId(),
                                                 .SpawnData = feature.GetSpawn(),
                                                 .IsDinoPosOffset = feature.GetIsDinoPosOffset(),
                                                 .EventId = location.EventId,
                                                 .Source = SpawnSource::Event,
                                                 .OriginalEntry = place});
  if (feature.GetHasHuntLimit()) point.Owner().Add<HuntLimit>().Cap = feature.GetHuntLimitCap();
}

// Another object at the same place.
void SpawnMapObject(SceneObject& mapObject, const IMapObjectSpawnerFeature& feature,
                    const std::string& featureId) {
  const MapObjectLocation& location = *mapObject.Get<MapObjectLocation>();
  const Ptr<IMapObjectConfig> forSubscribers =
      RunningGame::Current().HasActiveSubscription() ? feature.GetVIPConfigs() : nullptr;
  const Ptr<IMapObjectConfig> config = forSubscribers ? forSubscribers : feature.GetDefaultConfigs();
  if (!config || !location.Cell) return;
  const std::string guid = forSubscribers ? feature.GetVipConfigsGuid() : feature.GetDefaultConfigsGuid();
  location.Cell->CreateMapObject(config, featureId, location.LocationEntry,
                                 feature.GetLinkToEvent() ? location.EventId : "", guid);
}

void Execute(SceneObject& mapObject, const Ptr<IMapObjectFeature>& feature, const std::string& featureId) {
  if (const auto supplyDrop = feature.As<IDefaultSDFeature>())
    return MakeSupplyDrop(mapObject, supplyDrop, featureId);
  if (const auto challenge = feature.As<IPveChallengeFeature>())
    return MakeChallenge(mapObject, challenge, featureId);
  if (const auto creature = feature.As<IDinoSpawnerFeature>()) return SpawnCreature(mapObject, *creature);
  if (const auto spawner = feature.As<IMapObjectSpawnerFeature>())
    return SpawnMapObject(mapObject, *spawner, featureId);
  if (const auto cap = feature.As<IInteractionCapFeature>()) {
    InteractionCap& added = mapObject.Add<InteractionCap>();
    added.Cap = cap->GetCap();
    added.CapFeatureGUID = feature->GetTemporaryGuid();
  } else if (const auto name = feature.As<ILocalizedNameFeature>()) {
    mapObject.Add<LocalizedName>().LocalizationId = name->GetNameLocalizationId();
  } else if (feature.As<IVipUpsellFeature>()) {
    mapObject.Add<MapObjectVipUpsell>();
  } else if (feature.As<ISpeedUpVideoFeature>()) {
    mapObject.Add<SpeedUpVideo>();
  }
}

}  // namespace

void ExecuteFeatures(SceneObject& mapObject, const std::string& prefix,
                     const std::vector<Ptr<IMapObjectFeature>>& features) {
  const MapObjectLocation& location = *mapObject.Get<MapObjectLocation>();
  for (size_t i = 0; i < features.size(); i++) {
    if (!features[i]) continue;
    const std::string featureId = prefix + location.EventId + location.LocationId() + std::to_string(i) +
                                  features[i]->GetTemporaryGuid();
    Execute(mapObject, features[i], featureId);
  }
}

}  // namespace Zal
