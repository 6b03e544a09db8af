#include "map/world/spawns/required_dinos.h"

#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/map/radar_setting.h"
#include "data/records/map/required_creatures.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/location_manager.h"
#include "map/world/radar_manager.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {
// Around the player, in metres.
constexpr Engine::Vector3 OFFSETS[] = {{28, 0, 46}, {-34, 0, 40}, {44, 0, -12}, {-46, 0, -8}};
}  // namespace

void RequiredDinos::OnCreated() {
  _listeners.Add(EventDelegate::MapCreatedEvent, this, &RequiredDinos::Place);
}

void RequiredDinos::OnDestroyed() { Clear(); }

void RequiredDinos::Clear() {
  for (const auto& point : _points) {
    if (point) GetWorld().Destroy(point->Owner());
  }
  _points.clear();
}

void RequiredDinos::Place() {
  Clear();
  const auto settings = DataManager::Instance().Data.RadarSettings.Get();
  const auto team = PlayerSave::Instance().GetCreaturesInDeck(CreatureDeckContextId::PVP);
  if (!RunningGame::Current().IsTutorialComplete() || std::ssize(team) >= settings->RequiredDinoNumber)
    return;
  for (int32_t i = 0; i < static_cast<int32_t>(std::size(OFFSETS)); i++) PlaceOne(i);
}

void RequiredDinos::PlaceOne(int32_t index) {
  const auto required = DataManager::Instance().Data.PostFTUERequiredDinos.Get();
  const Ptr<CreatureStaticData> species = required ? required->GetRequiredDino(index, false) : nullptr;
  const PlayerSave& player = PlayerSave::Instance();
  if (!species || player.IsCreatureOwned(*species)) return;
  const auto known = player.GetCreature(*species);
  if (known && known->IsUnlockReady()) return;
  const OrvLatLng place = RadarManager::Instance().MapService().FromVector3ToLatLng(
      LocationManager::Instance().CurrentPlayerVectPosition() + OFFSETS[index]);
  const std::string id = "orvex_required" + std::to_string(index);
  const uint64_t point = GeolocUtils::PointId(place.Lat, place.Lng);
  _points.emplace_back(
      DinoPointFactory::CreateDinoPoint({.PointId = point,
                                         .PlaceId = id,
                                         .CenterPoint = place,
                                         .CellId = GeolocUtils::ShortRangeCellId(point),
                                         .ForcedDino = species,
                                         .Source = SpawnSource::Required,
                                         .OriginalEntry = PlayableLocationWrapper::CreateForCurrentSystem(
                                             id, place.Lat, place.Lng, 0, {}, -1)}));
}

}  // namespace Zal
