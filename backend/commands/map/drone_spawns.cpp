#include "backend/commands/map/drone_spawns.h"

#include <algorithm>

#include "backend/framework/coordinates.h"
#include "backend/framework/live_events.h"
#include "backend/player/ftue.h"
#include "backend/player/scent.h"
#include "base/values/seeded_random.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "commands/live_events/point_of_interest_event.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/events/creature_events.h"
#include "data/records/events/radar_events.h"
#include "data/records/map/map_object_feature.h"
#include "data/records/map/pheromone_data.h"
#include "data/records/map/radar_bucket.h"
#include "data/records/map/radar_setting.h"
#include "data/records/map/required_creatures.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/core/contains.h"
#include "map/geo/geoloc_utils.h"
#include "map/geo/spawn_cycle.h"
#include "map/town/town_places.h"

namespace Backend {

using namespace Zal;
using Orvex::MS_PER_DAY;
using Orvex::SECONDS_PER_DAY;

namespace {

constexpr int MOST_FALLBACKS = 8;   // of a bucket; in bad data they lead in a circle
constexpr int32_t CELL_LEVEL = 13;  // in which places are looked for
constexpr int64_t PATIENCE = 60;    // seconds that the player may look at a scent's last creature

bool Lists(const std::string& types, const std::string& type) {
  return !type.empty() && Engine::Contains(Orvex::Split(types, ','), type);
}

// None for the last one.
Ptr<IRadarBucket> FallBackOf(const IRadarBucket& bucket) {
  const auto* const record = dynamic_cast<const RadarBucket*>(&bucket);
  return record ? record->FallBackBucket.GetNoWarning() : nullptr;
}

bool Yields(Ptr<IRadarBucket> bucket, const CreatureStaticData& species) {
  for (int step = 0; bucket && step < MOST_FALLBACKS; step++, bucket = FallBackOf(*bucket)) {
    for (const auto& weight : bucket->GetBucketWeights())
      if (weight->GetDino().Get() == &species) return true;
  }
  return false;
}

bool Yields(const IRadarTypeBucket& type, const CreatureStaticData& species) {
  const auto buckets = type.GetBucketList();
  return std::ranges::any_of(buckets, [&](const auto& odds) { return Yields(odds->GetBucket(), species); });
}

// Whether it lives at places of a type, as the records say.
bool LivesAt(const std::string& placeType, const CreatureStaticData& species) {
  return std::ranges::any_of(GetTable<RadarTypeBucket>(), [&](const auto& record) {
    return Lists(record.second->Type, placeType) && Yields(*record.second, species);
  });
}

// What live events have brought stays for its time, also when they end meanwhile.
template <class Event>
std::vector<Ptr<Event>> LatestEvents(World& world) {
  const int64_t now = world.Clock.Time();
  return EventsDuring<Event>(world, now - MS_PER_DAY, now + 1);
}

bool Brings(const IPointOfInterestEvent& event, const std::string& placeType,
            const CreatureStaticData& species) {
  const auto object = event.GetConfiguration();
  if (!object) return false;
  const MapFeatures features(*object);
  const auto brings = [&](const Ptr<IMapObjectFeature>& feature) {
    const auto spawner = feature ? feature.As<IDinoSpawnerFeature>() : nullptr;
    const auto types = spawner ? spawner->GetRadarTypeBuckets() : std::vector<Ptr<IRadarTypeBucket>>();
    return std::ranges::any_of(
        types, [&](const auto& type) { return type->GetType() == placeType && Yields(*type, species); });
  };
  return std::ranges::any_of(features.OfEvent, brings) || std::ranges::any_of(features.OfNone, brings);
}

// Live events let species appear at places where they usually don't live: some at many, others at all of a type.
bool IsBroughtByEvent(World& world, const std::string& placeType, const CreatureStaticData& species) {
  const int64_t dna = species.DnaResource()->TypeId;
  return std::ranges::any_of(LatestEvents<RadarBucketEvent>(world),
                             [dna](const auto& event) { return event->ResourceId == dna; }) ||
         std::ranges::any_of(LatestEvents<IPointOfInterestEvent>(world),
                             [&](const auto& event) { return Brings(*event, placeType, species); });
}

// --- At places

std::optional<TownPlace> FindPlace(const DroneStart_Request& creature) {
  const auto where = ParsePlace(creature.Lat, creature.Lng);
  if (!where) return std::nullopt;
  const uint64_t cell = GeolocUtils::ParentId(GeolocUtils::PointId(where->Lat, where->Lng), CELL_LEVEL);
  for (TownPlace& place : PlacesOfTown(cell)) {
    if (place.Id == creature.OriginalGooglePlaceId) return std::move(place);
  }
  return std::nullopt;
}

// To the types that the place has by itself, the map adds its terrain and the day of the week.
bool HasType(const TownPlace& place, const std::string& type) {
  return Engine::Contains(place.Types, type) || type.starts_with("Generic") || type.starts_with("dweek_");
}

// As the map reckons it for everybody.
int64_t EndOfCycle(const Account& player, const TownPlace& place, const Ptr<ISpawnData>& life) {
  SpawnLocationInfo spawn;
  spawn.NumericId = GeolocUtils::PointId(place.Where.Lat, place.Where.Lng);
  spawn.SpawnLife = life ? life->GetSpawnPeriodDuration() : SECONDS_PER_DAY;
  if (life)
    spawn.CreationTime =
        Orvex::SeededRandom(GeolocUtils::LongIdToInt(spawn.NumericId)).Next(0, std::max(spawn.SpawnLife, 1));
  return SpawnCycle::At(player.World.Clock.Time() / 1000, spawn).End;
}

std::optional<int64_t> FindUsual(const Account& player, const DroneStart_Request& creature,
                                 const CreatureStaticData& species) {
  const auto place = FindPlace(creature);
  if (!place || creature.LocationId != place->Id || !HasType(*place, creature.CurrentSpawnType))
    return std::nullopt;
  const std::string& type = creature.CurrentSpawnType;
  if (!LivesAt(type, species) && !IsBroughtByEvent(player.World, type, species)) return std::nullopt;
  const auto settings = DataManager::Instance().Data.RadarSettings.Get();
  const auto cells = settings ? settings->CellProminenceData.Get() : nullptr;
  if (!cells) return std::nullopt;
  const bool isFar = creature.S2CellLevel == GeolocUtils::LongRangeCellLevel();
  return EndOfCycle(player, *place, isFar ? cells->LongRangeSpawnData : cells->ShortRangeSpawnData);
}

// Around an object of the map, which may belong to a live event and bring creatures of its own.
std::optional<int64_t> FindAtObject(const Account& player, const DroneStart_Request& creature,
                                    const CreatureStaticData& species) {
  const auto place = FindPlace(creature);
  const std::string suffix = creature.EventId.empty() ? "" : "_" + creature.EventId;
  if (!place || creature.LocationId != place->Id + suffix) return std::nullopt;
  std::vector<Ptr<IMapObjectFeature>> features;
  if (!creature.EventId.empty()) {
    features = RunningMapFeatures(player.World, creature.EventId);
  } else {
    for (const auto& [_, record] : GetTable<MapObjectFeatureBase>()) features.push_back(record);
    for (const auto& event : LatestEvents<IPointOfInterestEvent>(player.World))
      if (const auto object = event->GetConfiguration())
        std::ranges::copy(MapFeatures(*object).OfNone, std::back_inserter(features));
  }
  for (const auto& feature : features) {
    const auto spawner = feature ? feature.As<IDinoSpawnerFeature>() : nullptr;
    if (!spawner || !Lists(spawner->GetPlaceTypes(), creature.CurrentSpawnType)) continue;
    const auto own = spawner->GetRadarTypeBuckets();
    const bool isIts = std::ranges::any_of(own, [&](const auto& type) { return Yields(*type, species); });
    const std::string& type = creature.CurrentSpawnType;
    if (isIts || LivesAt(type, species) || IsBroughtByEvent(player.World, type, species))
      return EndOfCycle(player, *place, spawner->GetSpawn());
  }
  return std::nullopt;
}

// --- Around the player

std::optional<int64_t> FindByScent(Account& player, const DroneStart_Request& creature,
                                   const CreatureStaticData& species) {
  const PheromoneSave& scent = player.Get<Scent>().Active;
  const auto data = scent.IsActive() ? DataLink<PheromoneData>(scent.Id).GetNoWarning() : nullptr;
  const int64_t now = player.World.Clock.Time() / 1000;
  // What is kept of the time has 32 bits, which end in January 2038 and begin anew.
  const int64_t since = now - static_cast<int32_t>(uint32_t(now) - uint32_t(scent.ActivationTime));
  if (!data || now >= since + data->Duration + PATIENCE) return std::nullopt;
  const std::string id = Orvex::Format("orvex_phero_{0}_{1}", scent.Id, scent.ActivationTime);
  int32_t most = 0;
  for (const auto& step : data->SpawnDistance) most = std::max(most, step.SpawnPointQty);
  const std::string& type = creature.CurrentSpawnType;
  bool isPlace = false;
  for (int32_t i = 0; i < most && !isPlace; i++) isPlace = creature.LocationId == id + std::to_string(i);
  const std::string& nearby = data->ExtendNeighborhoodTypePrefix;
  const bool isOfPlaceNearby = data->ExtendNeighborhoodDistance != 0 && type.starts_with(nearby) &&
                               Lists(data->ExtendNeighborhoodWhileList, type.substr(nearby.size()));
  const bool isType =
      Lists(data->DefaultType, type) || isOfPlaceNearby ||
      (data->WillExtendTypeWithGeneric && type.starts_with(data->ExtendGenericTypePrefix + "Generic"));
  if (!isPlace || !isType) return std::nullopt;
  const bool isGuaranteed =
      data->GuaranteedPick && std::ranges::any_of(data->GuaranteedPick->Buckets, [&](const auto& guaranteed) {
        return Lists(guaranteed.Type, type) && Yields(guaranteed.Bucket.Get(), species);
      });
  if (!isGuaranteed && !LivesAt(type, species) && !IsBroughtByEvent(player.World, type, species))
    return std::nullopt;
  // The next group takes the place of this one.
  const int64_t rate = data->SpawnRate > 0 ? data->SpawnRate : data->Duration;
  return rate <= 0 ? now : since + ((now - since) / rate + 1) * rate;
}

// Those that the map puts forward to new players. Each comes once a day. A live event may have others.
std::optional<int64_t> FindRequired(const Account& player, const DroneStart_Request& creature,
                                    const CreatureStaticData& species) {
  std::vector<std::vector<Ptr<CreatureStaticData>>> groups = {
      PostFTUERequiredDinosData::GetRequiredDinos(true)};
  for (const auto& event : LatestEvents<PostFTUERequiredDinosEvent>(player.World))
    if (event->IsDinoEventValid()) groups.push_back(event->RequiredDinos());
  for (const auto& group : groups) {
    for (size_t i = 0; i < group.size(); i++) {
      if (group[i].Get() == &species && creature.LocationId == "orvex_required" + std::to_string(i))
        return (player.World.Clock.Time() / 1000 / SECONDS_PER_DAY + 1) * SECONDS_PER_DAY;
    }
  }
  return std::nullopt;
}

}  // namespace

Ptr<CreatureStaticData> FindOnMap(const std::string& species) {
  const auto found = DataLink<CreatureStaticData>(species).GetNoWarning();
  return found && found->EnabledInGeo ? found : nullptr;
}

std::optional<int64_t> FindSpawn(Account& player, const DroneStart_Request& creature) {
  const auto species = FindOnMap(creature.DinoGuid);
  if (!species) return std::nullopt;
  if (creature.Bypass_Checks && player.World.IsForDevelopers)
    return player.World.Clock.Time() / 1000 + SECONDS_PER_DAY;
  if (creature.Source == NameOf(SpawnSource::Normal)) return FindUsual(player, creature, *species);
  if (creature.Source == NameOf(SpawnSource::Event)) return FindAtObject(player, creature, *species);
  if (creature.Source == NameOf(SpawnSource::Pheromone)) return FindByScent(player, creature, *species);
  if (creature.Source == NameOf(SpawnSource::Required)) return FindRequired(player, creature, *species);
  // The next one stands there at once.
  if (creature.Source == NameOf(SpawnSource::Tutorial) && creature.LocationId == TutorialCatch::PLACE &&
      TutorialCatch::IsOffered(player, creature.DinoGuid))
    return player.World.Clock.Time() / 1000;
  return std::nullopt;
}

}  // namespace Backend
