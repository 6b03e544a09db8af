#include "features/sanctuaries/map/sanctuary_locator.h"

#include <algorithm>

#include "data/manager/data_manager.h"
#include "data/records/events/radar_settings_event.h"
#include "data/records/map/map_object_override.h"
#include "data/records/map/sanctuary_config.h"
#include "engine/core/log.h"
#include "features/live_events/live_events.h"
#include "map/geo/geoloc_utils.h"
#include "map/town/town_places.h"
#include "map/world/radar_manager.h"
#include "map/world/spawns/map_object_cache.h"
#include "map/world/spawns/map_object_factory.h"

namespace Zal {

using Engine::New;

namespace {

bool IsTaken(const SanctuaryLocator::Buildings& buildings, const PlayableLocationWrapper& place) {
  return std::ranges::any_of(buildings, [point = place.PointId()](const auto& building) {
    return building.second->Place()->PointId() == point;
  });
}

}  // namespace

// --- One building

SanctuaryBuilding::SanctuaryBuilding(Ptr<RadarCell> cell, Ptr<PlayableLocationWrapper> playableLocation,
                                     Ptr<SanctuaryObject> data)
    : _cell(std::move(cell)),
      _playableLocation(std::move(playableLocation)),
      _sanctuaryObject(std::move(data)) {}

Ptr<SanctuaryBuilding> SanctuaryBuilding::Create(const Ptr<RadarCell>& cell,
                                                 const Ptr<PlayableLocationWrapper>& playableLocation,
                                                 const Ptr<SanctuaryObject>& data) {
  const auto building = New<SanctuaryBuilding>(cell, playableLocation, data);
  const std::optional<AssetIdentifier> model = Model();
  if (!model) return building;
  MapObjectFactory::Cache().Instantiate(
      *model, RadarManager::Instance().MapObjectAnchor(),
      [building](const Engine::Ref<Engine::SceneObject>& instance, const std::string& problem) {
        if (instance) return building->OnModelLoaded(instance);
        Engine::LogError("Map", "A sanctuary has no model: " + problem);
      });
  return building;
}

// While the map is dressed up, it may be another one.
std::optional<AssetIdentifier> SanctuaryBuilding::Model() {
  const auto settings = DataManager::Instance().Data.SanctuaryConfig.Get();
  if (!settings) return std::nullopt;
  const auto season = LiveEvents<RadarSettingsEvent>::Current();
  if (season) {
    const auto others = settings->MapAssetOverride.GetNoWarning();
    for (const auto& item : others ? others->MapObjectItemList : std::vector<Ptr<MapObjectItem>>()) {
      if (item && item->RadarSceneSetting == season->RadarSceneSettingEnum) return item->Prefab.Get();
    }
    Engine::LogError("Map", "Sanctuaries have no model for the map's present look, \"" +
                                settings->MapAssetOverride.Guid + "\": they keep \"" +
                                settings->MapAsset.Guid + "\"");
  }
  return settings->MapAsset.Get();
}

void SanctuaryBuilding::OnModelLoaded(const Engine::Ref<Engine::SceneObject>& model) {
  if (!_cell) return model->GetWorld().Destroy(*model);
  _controller = model->Get<SanctuaryController>();
  if (_controller) _controller->Init(_sanctuaryObject, _cell, _playableLocation);
}

void SanctuaryBuilding::SetData(const Ptr<SanctuaryObject>& data) {
  _sanctuaryObject = data;
  if (_controller) _controller->Refresh(data);
}

void SanctuaryBuilding::Destroy() {
  _cell = nullptr;
  if (_controller) _controller->GetWorld().Destroy(_controller->Owner());
}

// --- Where they stand

void SanctuaryLocator::CreateSanctuaries(uint64_t parentCellId, const Places& cellPlayableLocationList,
                                         Buildings& sanctuaries, const Ptr<RadarCell>& radarCell) {
  for (const uint64_t point : FindPoints(cellPlayableLocationList, parentCellId))
    CreateSanctuaryAt(*cellPlayableLocationList.Find(point), radarCell, sanctuaries);
}

std::set<uint64_t> SanctuaryLocator::FindPoints(const Places& cellPlayableLocationList,
                                                uint64_t parentCellId) {
  std::set<uint64_t> points;
  const auto settings = DataManager::Instance().Data.SanctuaryConfig.Get();
  if (!settings || !settings->IsSanctuaryActive) return points;
  for (const uint64_t cell : GeolocUtils::CellsWithin(parentCellId, settings->SanctuaryCellLevel)) {
    const auto closest = FindClosestLocation(GeolocUtils::CellCentre(cell), cellPlayableLocationList);
    if (closest) points.insert(closest->PointId());
  }
  return points;
}

std::vector<Engine::Vector3> SanctuaryLocator::FindAround(const OrvLatLng& place) {
  const uint64_t middle = GeolocUtils::LongRangeCellId(place.Lat, place.Lng);
  std::vector<uint64_t> cells = GeolocUtils::GetCellNeighborsId(GeolocUtils::LongRangeCellLevel(), middle);
  cells.push_back(middle);
  std::vector<Engine::Vector3> positions;
  for (const uint64_t cell : cells) {
    const Places places = RadarCell::PlacesInTown(cell);
    for (const uint64_t point : FindPoints(places, cell))
      positions.push_back(SanctuaryController::StandAt(**places.Find(point)).Position);
  }
  return positions;
}

Ptr<PlayableLocationWrapper> SanctuaryLocator::FindClosestLocation(const OrvLatLng& cellCenter,
                                                                   const Places& cellPlayableLocationList) {
  const uint64_t smallCell = GeolocUtils::ShortRangeCellId(cellCenter.Lat, cellCenter.Lng);
  Ptr<PlayableLocationWrapper> closest;
  double least = 0;
  for (const auto& [point, place] : cellPlayableLocationList) {
    if (GeolocUtils::ShortRangeCellId(place->PointId()) != smallCell || IsExtraPlace(place->Id())) continue;
    const double north = place->Latitude() - cellCenter.Lat, east = place->Longitude() - cellCenter.Lng;
    const double distance = north * north + east * east;
    if (closest && distance >= least) continue;
    closest = place;
    least = distance;
  }
  return closest;
}

void SanctuaryLocator::CreateSanctuaryAt(const Ptr<PlayableLocationWrapper>& closestLoc,
                                         const Ptr<RadarCell>& radarCell, Buildings& existingSanctuaries) {
  if (IsTaken(existingSanctuaries, *closestLoc)) return;
  const auto closed = New<SanctuaryObject>(closestLoc->Latitude(), closestLoc->Longitude());
  existingSanctuaries[closed->PointIdAsUlong()] = SanctuaryBuilding::Create(radarCell, closestLoc, closed);
}

// --- Those of a cell

void CellSanctuaries::SetStorage(const std::vector<OrvexNet::Geoloc::StorageEntry>& storages) {
  const Ptr<RadarCell> cell = _cell.Lock();
  const auto settings = DataManager::Instance().Data.SanctuaryConfig.Get();
  if (!cell || !settings || !settings->IsSanctuaryActive) return;
  std::vector<Ptr<SanctuaryObject>> homeless;
  for (const auto& storage : storages) {
    for (const auto& item : storage.items) {
      if (!item.IsSanctuary()) continue;
      const auto sanctuary = New<SanctuaryObject>(item);
      const uint64_t point = sanctuary->PointIdAsUlong();
      const auto* const place = cell->CellPointCollection().Find(point);
      if (const auto* const building = _buildings.Find(point)) {
        (*building)->SetData(sanctuary);
      } else if (place) {
        _buildings[point] = SanctuaryBuilding::Create(cell, *place, sanctuary);
      } else if (sanctuary->IsActive()) {
        homeless.push_back(sanctuary);
      }
    }
  }
  for (const auto& sanctuary : homeless) {
    const auto place = FindFreePlace(*cell);
    if (place) _buildings[sanctuary->PointIdAsUlong()] = SanctuaryBuilding::Create(cell, place, sanctuary);
  }
  SanctuaryLocator::CreateSanctuaries(_cellId, cell->CellPointCollection(), _buildings, cell);
}

// For one whose place the map doesn't have any more, although creatures live there.
Ptr<PlayableLocationWrapper> CellSanctuaries::FindFreePlace(const RadarCell& cell) const {
  for (const auto& [_, place] : cell.CellPointCollection())
    if (!IsTaken(_buildings, *place)) return place;
  return nullptr;
}

void CellSanctuaries::Clear() {
  for (const auto& [_, building] : _buildings) building->Destroy();
  _buildings.clear();
}

}  // namespace Zal
