#include "map/scents/pheromone_controller.h"

#include <algorithm>

#include "base/values/text.h"
#include "engine/scene/world.h"
#include "map/geo/geoloc_utils.h"
#include "map/habitats/place_types.h"
#include "map/scents/pheromone_manager.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/location_manager.h"
#include "map/world/places/playable_location_manager.h"
#include "map/world/places/radar_cell_interface.h"
#include "map/world/radar_manager.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

// But for those at a sanctuary: there, nobody could touch a creature.
std::vector<Engine::Vector3> FreePlacesAround(const OrvLatLng& place, Engine::Vector3 middle) {
  constexpr float ROOM = 30;  // metres, from the middle of a sanctuary
  std::vector<Engine::Vector3> places = PheromoneController::PLACES;
  const auto& maker = Engine::World::Current().Get<RadarCellMaker>();
  for (const Engine::Vector3& sanctuary : maker.SanctuariesAround(place))
    std::erase_if(places, [&](Engine::Vector3 way) { return (middle + way - sanctuary).Length() < ROOM; });
  return places;
}

// Farther from a group that stands than anybody walks meanwhile.
bool IsElsewhere(const OrvLatLng& player, const OrvLatLng& group) {
  constexpr double FAR = 10'000;  // metres
  const bool isPlaceKnown = LocationManager::Instance().Origin() != OrvLatLng();
  return isPlaceKnown && GeolocUtils::DistanceInMeter(player, group) > FAR;
}

std::vector<std::string> ListOf(const std::string& types) {
  return types.empty() ? std::vector<std::string>() : Orvex::Split(types, ',');
}

std::string TextOf(const std::vector<std::string>& types) {
  std::string text;
  for (const std::string& type : types) text += (text.empty() ? "" : ",") + type;
  return text;
}

}  // namespace

const std::vector<Engine::Vector3> PheromoneController::PLACES = {{24, 0, 14}, {-26, 0, 10}, {4, 0, -30},
                                                                  {-8, 0, 32}, {34, 0, -18}, {-34, 0, -20},
                                                                  {16, 0, 38}, {-34, 0, 24}};

int32_t PheromoneController::CycleAt(int32_t now, int32_t activationTime, int32_t spawnRate) {
  return spawnRate <= 0 ? activationTime : activationTime + (now - activationTime) / spawnRate * spawnRate;
}

std::optional<int32_t> PheromoneController::CountAt(double distance, const PheromoneData& data) {
  std::optional<int32_t> count;
  int32_t farthest = -1;
  for (const PheromoneDistanceSpawn& step : data.SpawnDistance) {
    if (step.Distance <= distance && step.Distance > farthest) {
      farthest = step.Distance;
      count = step.SpawnPointQty;
    }
  }
  return count;
}

void PheromoneController::Init(const PheromoneSave& active, const Ptr<PheromoneData>& data) {
  _state = active;
  _data = data;
  _spawnPosition = {DataConstants::FromLong(active.LastSpawnLat),
                    DataConstants::FromLong(active.LastSpawnLng)};
}

void PheromoneController::OnFrame() {
  const auto now = static_cast<int32_t>(NetworkTimer::GetServerTime() / 1000);
  if (!_data) return;
  const int32_t end = _state.ActivationTime + _data->Duration;
  if (RadarManager::StaysInView(std::min(end, _nextSpawnTime), now)) return;
  if (now >= end) {
    _data = nullptr;
    return PheromoneManager::Instance().OnScentEnded();
  }
  if (now <= _nextSpawnTime) return;
  Despawn();
  UpdateData(now);
  Spawn();
}

void PheromoneController::UpdateData(int32_t now) {
  const int32_t cycle = CycleAt(now, _state.ActivationTime, _data->SpawnRate);
  // Without a rate, one group stays until the end.
  _nextSpawnTime = cycle + (_data->SpawnRate > 0 ? _data->SpawnRate : _data->Duration);
  const bool isSavedGroup =
      _state.LastSpawnTime != 0 && cycle < _state.LastSpawnTime + std::max(1, _data->SpawnRate);
  _state.LastSpawnTime = cycle;
  const OrvLatLng player = RadarManager::Instance().GetCurrentPlayerLatLng();
  // Who begins to play without GPS, or ends it, is somewhere else at once, and hasn't walked there.
  const bool isTold = GpsLessManager::IsValid() &&
                      std::exchange(GpsLessManager::Instance().PheromoneSpawnPositionChanged, false);
  const bool hasJumped = isTold || (isSavedGroup && IsElsewhere(player, _spawnPosition));
  if (isSavedGroup && !hasJumped) return;
  if (hasJumped) _spawnPosition = player;
  const double distance = GeolocUtils::DistanceInMeter(player, _spawnPosition);
  _state.LastSpawnQty = CountAt(distance, *_data).value_or(_state.LastSpawnQty);
  _state.LastSpawnLat = DataConstants::ToLong(player.Lat);
  _state.LastSpawnLng = DataConstants::ToLong(player.Lng);
  // As it will be read after a restart.
  _spawnPosition = {DataConstants::FromLong(_state.LastSpawnLat),
                    DataConstants::FromLong(_state.LastSpawnLng)};
  _state.LastSpawnTypes.clear();
}

void PheromoneController::Spawn() {
  const MapServiceWrapperBase& map = RadarManager::Instance().MapService();
  const Engine::Vector3 middle = map.FromLatLngToVector3(_spawnPosition);
  std::vector<Engine::Vector3> places = FreePlacesAround(_spawnPosition, middle);
  Orvex::SeededRandom random(_state.LastSpawnTime);
  for (int32_t i = 0; i < _state.LastSpawnQty; i++) {
    Engine::Vector3 offset;
    if (!places.empty()) {
      const auto chosen = places.begin() + random.Next(0, static_cast<int32_t>(places.size()));
      offset = *chosen;
      places.erase(chosen);
    }
    const OrvLatLng place = map.FromVector3ToLatLng(middle + offset);
    AddPoint(i, place, TypesAt(place));
  }
  PheromoneManager::Instance().UpdatePheromoneData(_state);
}

// The whole group has the types of its first place.
std::vector<std::string> PheromoneController::TypesAt(const OrvLatLng& place) {
  if (!_state.LastSpawnTypes.empty()) return ListOf(_state.LastSpawnTypes);
  std::vector<std::string> types = ListOf(_data->DefaultType);
  if (_data->WillExtendTypeWithGeneric)
    types = PlaceTypes::ExtendWithGeneric(std::move(types), _data->ExtendGenericTypePrefix, place);
  const std::vector<std::string> nearby = ListOf(_data->ExtendNeighborhoodWhileList);
  if (_data->ExtendNeighborhoodDistance != 0 && !nearby.empty() && PlayableLocationManager::IsValid()) {
    types = PlayableLocationManager::Instance().ExtendWithNeighborhoodPoint(
        std::move(types), _data->ExtendNeighborhoodTypePrefix, _data->ExtendNeighborhoodDistance, nearby,
        place);
  }
  _state.LastSpawnTypes = TextOf(types);
  return types;
}

void PheromoneController::AddPoint(int32_t index, const OrvLatLng& place,
                                   const std::vector<std::string>& types) {
  const std::string id = Orvex::Format("orvex_phero_{0}_{1}{2}", _state.Id, _state.ActivationTime, index);
  const uint64_t point = GeolocUtils::PointId(place.Lat, place.Lng);
  DinoPointController& dino =
      DinoPointFactory::CreateDinoPoint({.PointId = point,
                                         .PlaceId = id,
                                         .CenterPoint = place,
                                         .PlaceTypes = types,
                                         .CellId = GeolocUtils::ShortRangeCellId(point),
                                         .SpawnData = _data->Spawn,
                                         .CreationTime = _state.LastSpawnTime,
                                         .Source = SpawnSource::Pheromone,
                                         .OriginalEntry = PlayableLocationWrapper::CreateForCurrentSystem(
                                             id, place.Lat, place.Lng, 0, types, -1)});
  _dinosPoints.emplace_back(dino);
  const int32_t cycle =
      _data->SpawnRate <= 0 ? 0 : (_state.LastSpawnTime - _state.ActivationTime) / _data->SpawnRate;
  if (_hasSpawnGuarenteed || !_data->GuaranteedPick || _data->GuaranteedPick->PickIndex != cycle + 1) return;
  dino.SetGuarenteedBucket(_data->GuaranteedPick->Buckets);
  _hasSpawnGuarenteed = true;
}

void PheromoneController::Despawn() {
  for (const auto& point : _dinosPoints) {
    if (point) GetWorld().Destroy(point->Owner());
  }
  _dinosPoints.clear();
}

}  // namespace Zal
