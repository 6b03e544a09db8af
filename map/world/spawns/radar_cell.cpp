#include "map/world/spawns/radar_cell.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/map/map_object_feature.h"
#include "data/records/map/radar_setting.h"
#include "engine/core/contains.h"
#include "events/map_events.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "map/geo/geoloc_utils.h"
#include "map/geo/seeded_shuffle.h"
#include "map/habitats/bucket_manager.h"
#include "map/habitats/place_types.h"
#include "map/town/town_places.h"
#include "map/world/forced_map.h"
#include "map/world/places/playable_location_manager.h"
#include "map/world/radar_manager.h"
#include "map/world/spawns/map_object_factory.h"
#include "map/world/spawns/raid_schedule_manager.h"
#include "session/player/player_save.h"

namespace Zal {

Ptr<RadarCell> RadarCell::Create(const Places& places, uint64_t cellId) {
  const auto cell = Engine::New<RadarCell>(cellId, places);
  cell->_self = cell;
  cell->RefreshCell();
  return cell;
}

// Each cell has its own copies, since it adds types of its own.
RadarCell::RadarCell(uint64_t cellId, Places places) : _s2CellId(cellId), _places(std::move(places)) {
  for (auto& [_, place] : _places) {
    place = PlayableLocationWrapper::CreateForCurrentSystem(
        place->Id(), place->Latitude(), place->Longitude(), place->Distance(), place->Types(),
        place->Prominence(), place->BiomeTypes());
    auto types = PlaceTypes::Extend(place->Types(), std::nullopt, {place->Latitude(), place->Longitude()});
    if (!IsLongRange()) types.push_back("Shortrange");
    place->OverrideTypes(types);
  }
}

bool RadarCell::IsLongRange() const {
  return GeolocUtils::CellLevel(_s2CellId) == GeolocUtils::LongRangeCellLevel();
}

// --- Filling the cell

void RadarCell::RefreshCell() {
  // New players see nothing but what the tutorial shows them.
  if (_places.empty() || !RunningGame::Current().IsTutorialComplete()) return;
  const PlaceList partners = FindPartners();
  PlaceList places = SortPlaces(_places, _s2CellId);
  LeaveRoomFor(partners, places);
  const RadarCellMaker& maker = Engine::World::Current().Get<RadarCellMaker>();
  if (IsLongRange()) _sanctuaryPoints = maker.FindSanctuaries(_places, _s2CellId);
  const CellProminenceData* prominence =
      BucketManager::GetCellProminenceData(static_cast<int32_t>(places.size()));
  if (!prominence) {
    LogWrapper::LogWarning("Cell prominence Data is empty - one need to be set for the project");
    return;
  }
  const Counts counts = GetPlayableLocationCountPerRange(*prominence, PlayableLocationCount());
  if (!IsLongRange()) return AddCreatures(places, counts.Short);
  const auto left = static_cast<int32_t>(places.size());
  HandToSmallCells(places, size_t(GetPlayableLocationCountPerRange(*prominence, left).Long));
  AddMapObjects(partners, places, prominence->ActivePointContainingMapObject);
  if (AreRaidsRevealed()) AddRaids(places, prominence->MaxRaidAmount);
  AddCreatures(places, counts.Long);
}

RadarCell::PlaceList RadarCell::FindPartners() const {
  if (!PlayableLocationManager::IsValid()) return {};
  const auto& partners =
      PlayableLocationManager::Instance().Partners().In(GeolocUtils::LongRangeCellId(_s2CellId));
  return {partners.begin(), partners.end()};
}

void RadarCell::LeaveRoomFor(const PlaceList& partners, PlaceList& places) {
  const double least = RadarManager::MinimumDistanceBetweenLocation();
  std::erase_if(places, [&](const auto& place) {
    return std::ranges::any_of(partners, [&](const auto& partner) {
      return GeolocUtils::DistanceInMeter(place->Latitude(), place->Longitude(), partner->Latitude(),
                                          partner->Longitude()) < least;
    });
  });
}

RadarCell::PlaceList RadarCell::SortPlaces(const Places& unsorted, uint64_t cellId) {
  PlaceList places, extra;
  for (const auto& [_, place] : unsorted) (IsExtraPlace(place->Id()) ? extra : places).push_back(place);
  const LocationSorting sorting = DataManager::Instance().Data.RadarSettings->LocationSorting;
  if (sorting == LocationSorting::Shuffle) {
    Orvex::SeededRandom random(GeolocUtils::LongIdToInt(cellId));
    Shuffle(places, random);
    Shuffle(extra, random);
  }
  places.insert(places.end(), extra.begin(), extra.end());
  if (sorting == LocationSorting::ByDistanceToRoad)
    std::ranges::stable_sort(places, {}, [](const auto& place) { return place->Distance(); });
  return places;
}

RadarCell::Counts RadarCell::GetPlayableLocationCountPerRange(const CellProminenceData& prominence,
                                                              int32_t count) {
  // Halves go to the even number.
  const auto share =
      static_cast<int32_t>(std::nearbyint(float(prominence.ShortRangeDinoPercentage * count) / 100));
  const int32_t least = prominence.MinShortRangeDinoAmount;
  const int32_t nearby = share < least ? least : std::min(share, count);
  return {nearby, std::max(0, count - nearby)};
}

void RadarCell::HandToSmallCells(PlaceList& places, size_t kept) {
  _shortRangePoints.clear();
  for (size_t i = kept; i < places.size(); i++) {
    const uint64_t point = places[i]->PointId();
    _shortRangePoints[GeolocUtils::ShortRangeCellId(point)].Add(point, places[i]);
  }
  places.resize(std::min(kept, places.size()));
}

// --- Creatures

DinoPointPlan RadarCell::PlanFor(const Ptr<PlayableLocationWrapper>& place, SpawnSource source) const {
  return {.PointId = place->PointId(),
          .PlaceId = place->Id(),
          .CenterPoint = {place->Latitude(), place->Longitude()},
          .PlaceTypes = place->Types(),
          .CellId = _s2CellId,
          .Source = source,
          .OriginalEntry = place};
}

DinoPointController& RadarCell::CreateDino(DinoPointPlan plan) {
  DinoPointController& point = DinoPointFactory::CreateDinoPoint(std::move(plan));
  _dinoPoints.emplace_back(point);
  return point;
}

void RadarCell::AddCreatures(const PlaceList& places, int32_t most) {
  const Ptr<CellProminence> prominence = DataManager::Instance().Data.RadarSettings->CellProminenceData.Get();
  const auto count = std::min(places.size(), static_cast<size_t>(most));
  for (size_t i = 0; i < count; i++) {
    DinoPointPlan plan = PlanFor(places[i], SpawnSource::Normal);
    plan.SpawnData = IsLongRange() ? prominence->LongRangeSpawnData : prominence->ShortRangeSpawnData;
    plan.IsDinoPosOffset = IsLongRange();
    if (IsLongRange()) plan.Objects = FindObjectsAround(*places[i]);
    CreateDino(std::move(plan));
  }
}

// --- Raids

bool RadarCell::AreRaidsRevealed() {
  if (PlayerSave::Instance().IsFeatureUnlocked("RaidReveal")) return true;
  return DataManager::Instance().CanUnlock(Unlockable::RaidReveal) ||
         DataManager::Instance().CanUnlock(Unlockable::Raid);
}

void RadarCell::AddRaids(PlaceList& places, int32_t most) {
  const RaidDailyData* today = RaidScheduleManager::Instance().GetTodayRaidData();
  if (!today || today->RaidList.empty() || places.empty()) return;
  const uint32_t seed = uint32_t(GeolocUtils::LongIdToInt(_s2CellId)) + uint32_t(GeolocUtils::GetTodaySeed());
  Orvex::SeededRandom random(static_cast<int32_t>(seed));
  if (!PlayableLocationProvider::UseMapbox()) {
    RaidDensityProcessor& density = *RaidScheduleManager::Instance().GetTodayDensity();
    density.OnVisitLeafCell(_s2CellId);
    if (const auto* const raid = density.GetRaid(_s2CellId)) AddRaid(*raid, places, random);
    return;
  }
  const auto count = static_cast<int32_t>(today->RaidList.size());
  int32_t next = random.Next(0, count);
  for (int32_t i = 0; i < std::min(count, most); i++) {
    AddRaid(today->RaidList[static_cast<size_t>(next)], places, random);
    next = (next + 1) % count;
  }
}

// A boss is too large to share its place: it goes to the next one on which nothing stands.
void RadarCell::AddRaid(const DataLink<RaidData>& link, PlaceList& places, Orvex::SeededRandom& random) {
  const std::string& forced = ForcedMap::Instance().Raid;
  const Ptr<RaidData> raid = forced.empty() ? link.Get() : DataLink<RaidData>(forced).Get();
  const Ptr<CreatureStaticData> boss = raid ? raid->GetBossStaticData() : nullptr;
  if (!boss || places.empty()) return;
  const auto drawn = places.begin() + random.Next(0, static_cast<int32_t>(places.size()));
  const auto isFree = [this](const auto& place) { return !IsTaken(*place); };
  auto place = std::find_if(drawn, places.end(), isFree);
  if (place == places.end()) place = std::find_if(places.begin(), drawn, isFree);
  DinoPointPlan plan = PlanFor(*place, SpawnSource::Raid);
  if (!isFree(*place)) {
    plan.IsDinoPosOffset = true;
    plan.Objects = FindObjectsAround(**place);
  }
  places.erase(place);
  plan.ForcedDino = boss;
  plan.RaidData = raid;
  CreateDino(std::move(plan));
}

// --- Objects

RadarCell::Places RadarCell::PlacesInTown(uint64_t cellId) {
  Places places;
  for (const TownPlace& each : PlacesOfTown(cellId)) {
    const auto location = PlayableLocationWrapper::CreateForCurrentSystem(
        each.Id, each.Where.Lat, each.Where.Lng, each.DistanceToRoad, each.Types, 0);
    places.Add(location->PointId(), location);
  }
  return places;
}

std::vector<OrvLatLng> RadarCell::SupplyDropsOfTown(const OrvLatLng& place) {
  const uint64_t cellId = GeolocUtils::LongRangeCellId(place.Lat, place.Lng);
  const Places town = PlacesInTown(cellId);
  const std::set<uint64_t> sanctuaries =
      Engine::World::Current().Get<RadarCellMaker>().FindSanctuaries(town, cellId);
  PlaceList places = SortPlaces(town, cellId);
  const auto count = static_cast<int32_t>(places.size());
  const CellProminenceData* prominence = BucketManager::GetCellProminenceData(count);
  if (!prominence) return {};
  places.resize(std::min(places.size(), size_t(GetPlayableLocationCountPerRange(*prominence, count).Long)));
  std::vector<OrvLatLng> drops;
  std::map<std::string, int32_t> objects;  // by configuration
  int32_t left = prominence->ActivePointContainingMapObject;
  for (const auto& place : places) {
    if (left == 0) break;
    if (sanctuaries.contains(place->PointId())) continue;
    const auto choice = DataManager::Instance().GetDefaultConfigForPlaces(
        place->Place(), [&objects](const std::string& config) { return objects[config]; });
    if (!choice.Config) continue;
    left--, objects[choice.Guid]++;
    if (std::ranges::any_of(choice.Config->GetFeatureList(), [](const auto& feature) {
          return bool(feature.template As<IDefaultSDFeature>());
        }))
      drops.push_back({place->Latitude(), place->Longitude()});
  }
  return drops;
}

// Partners always get theirs.
void RadarCell::AddMapObjects(const PlaceList& partners, const PlaceList& places, int32_t most) {
  int32_t taken = 0;
  for (const auto& partner : partners) taken += TryCreateMapObject(partner);
  for (const auto& place : places) {
    const bool isTaken = _sanctuaryPoints.contains(place->PointId());
    if (taken < most && !isTaken && TryCreateMapObject(place)) taken++;
  }
}

// What a running event has for the place comes first.
bool RadarCell::TryCreateMapObject(const Ptr<PlayableLocationWrapper>& place) {
  if (PointOfInterestEventManager::IsValid()) {
    const auto event = PointOfInterestEventManager::Instance().TryGetEventForLocation(
        place->Place(), [this](const std::string& id, const std::string& config) {
          return GetNbRelatedMapObject(id, config);
        });
    if (event) {
      CreateMapObject(event->GetConfiguration(), "", place, event->GetTrackingId(),
                      event->GetConfigurationGuid());
      return true;
    }
  }
  const auto choice = DataManager::Instance().GetDefaultConfigForPlaces(
      place->Place(), [this](const std::string& config) { return GetNbRelatedMapObject("", config); });
  if (choice.Config) CreateMapObject(choice.Config, "", place, "", choice.Guid);
  return bool(choice.Config);
}

void RadarCell::PointOfInterestEventStarted(const Ptr<IPointOfInterestEvent>& event) {
  const auto config = event ? event->GetConfiguration() : nullptr;
  if (!config) return;
  const auto fits = [&](const auto& place) {
    return config->IsConfigValidForLocation(place->Place(), event->GetTrackingId());
  };
  const auto own = std::views::values(_places);
  // Elsewhere nothing changes, and what stands there stays.
  if (std::ranges::any_of(own, fits) || std::ranges::any_of(FindPartners(), fits)) ClearAndReloadCell();
}
void RadarCell::PointOfInterestEventEnd(const Ptr<IPointOfInterestEvent>& event) {
  if (event && HasRelatedMapObjects(event->GetTrackingId())) ClearAndReloadCell();
}

bool RadarCell::IsTaken(const PlayableLocationWrapper& place) const {
  return _sanctuaryPoints.contains(place.PointId()) || HasObjectAt(place.Id());
}

std::vector<Engine::Vector3> RadarCell::FindObjectsAround(const PlayableLocationWrapper& place) const {
  constexpr float FAR = 70;  // metres: beyond, no creature of this place stands
  const MapServiceWrapperBase& map = RadarManager::Instance().MapService();
  const Engine::Vector3 middle = map.FromLatLngToVector3(place.Latitude(), place.Longitude());
  std::vector<Engine::Vector3> objects;
  for (const auto& [_, other] : _places) {
    const Engine::Vector3 way = map.FromLatLngToVector3(other->Latitude(), other->Longitude()) - middle;
    if (way.Length() < FAR && IsTaken(*other)) objects.push_back(way);
  }
  return objects;
}

bool RadarCell::HasObjectAt(const std::string& placeId) const {
  return std::ranges::any_of(_objectPlaces, [&placeId](const auto& event) {
    return std::ranges::any_of(
        event.second, [&placeId](const auto& config) { return Engine::Contains(config.second, placeId); });
  });
}

int32_t RadarCell::GetNbRelatedMapObject(const std::string& eventId, const std::string& configId) const {
  const auto* configs = _objectPlaces.Find(eventId);
  const auto* places = configs ? configs->Find(configId) : nullptr;
  return places ? static_cast<int32_t>(places->size()) : 0;
}

void RadarCell::CreateMapObject(const Ptr<IMapObjectConfig>& config, const std::string& prefixId,
                                const Ptr<PlayableLocationWrapper>& place, const std::string& eventId,
                                const std::string& configId) {
  if (GetNbRelatedMapObject(eventId, configId) >= config->GetLimitPerCell()) return;
  _objectPlaces[eventId][configId].push_back(place->Id());
  MapObjectFactory::CreateMapObject(
      config, prefixId, place, RadarManager::Instance().MapObjectAnchor(), _self.Lock(), eventId,
      [self = _self, filling = _filling, eventId, configId](const Engine::Ref<Engine::SceneObject>& object) {
        if (!object) return;
        const Ptr<RadarCell> cell = self.Lock();
        // The cell may have been cleared since.
        if (!cell || cell->_filling != filling) return object->GetWorld().Destroy(*object);
        cell->_mapObjects.push_back(object);
        EventDelegate::OnMapObjectInstantiateDone(eventId, configId, object);
        if (!eventId.empty()) EventDelegate::OnNotifyOutOfRange(eventId);
      });
}

void RadarCell::SetStorage(const std::vector<OrvexNet::Geoloc::StorageEntry>& storages) {
  const auto& make = RadarManager::Instance().GetWorld().Get<RadarCellMaker>().MakeSanctuaries;
  if (!_sanctuaries && make) _sanctuaries = make(_self.Lock(), _s2CellId);
  if (_sanctuaries) _sanctuaries->SetStorage(storages);
}

// --- Small cells

void RadarCell::CreateShortRangeCell() {
  for (const auto& [cellId, places] : _shortRangePoints) {
    if (!_shortRangeCells.Contains(cellId)) _shortRangeCells[cellId] = Create(places, cellId);
  }
}

void RadarCell::ClearShortRangeCell() {
  for (const auto& [_, cell] : _shortRangeCells) cell->ClearCell();
  _shortRangeCells.clear();
}

// --- Clearing

void RadarCell::ClearAndReloadCell() {
  ClearPlaces();
  RefreshCell();
}

void RadarCell::ClearCell() {
  ClearPlaces();
  if (const auto sanctuaries = std::exchange(_sanctuaries, nullptr)) sanctuaries->Clear();
}

void RadarCell::ClearPlaces() {
  ClearDinos();
  ClearMapObject();
  ClearShortRangeCell();
}

void RadarCell::ClearDinos() {
  for (const auto& point : _dinoPoints) {
    if (point) point->GetWorld().Destroy(point->Owner());
  }
  _dinoPoints.clear();
}

void RadarCell::ClearMapObject() {
  for (const auto& object : _mapObjects) {
    if (object) object->GetWorld().Destroy(*object);
  }
  _mapObjects.clear();
  _filling++;
  _objectPlaces.clear();
}

}  // namespace Zal
