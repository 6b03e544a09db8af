#include "devtools/menus/map/forced_creatures.h"

#include "data/records/creatures/creature_static_data.h"
#include "devtools/framework/record_options.h"
#include "engine/rendering/camera.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/location_manager.h"
#include "map/world/radar_manager.h"
#include "map/world/spawns/dino_point_controller.h"
#include "session/time/network_timer.h"

namespace Zal {

using Engine::Vector3;

void ForcedCreatures::OnCreated() {
  _listeners.Add(EventDelegate::ForceSpawnCreatureEvent, this, &ForcedCreatures::Place);
  _listeners.Add(EventDelegate::ForceDinoSpawnDebugCheat, this, &ForcedCreatures::PlaceAny);
}

void ForcedCreatures::PlaceAny() {
  const std::vector<DebugOption> all = CreatureOptions(CreatureDisplayCondition::EnabledInGeo);
  if (!all.empty()) Place(all[size_t(GetWorld().Random.Range(0, int32_t(all.size())))].Key);
}

// Each beside the one before.
void ForcedCreatures::Place(const std::string& species) {
  const auto forced = DataLink<CreatureStaticData>(species).Get();
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!forced || !camera || !RadarManager::IsValid() || !RadarManager::Instance().HasMapService()) return;
  constexpr float DISTANCE = 35, SIDES[] = {0, 40, -40, 80, -80};  // metres, degrees
  Vector3 ahead = camera->Owner().Forward();
  ahead.Y = 0;
  const float side = SIDES[size_t(_count++) % std::size(SIDES)];
  const Vector3 way = Engine::Quaternion::FromEuler(0, side, 0) * ahead.Normalised() * DISTANCE;
  const OrvLatLng place = RadarManager::Instance().MapService().FromVector3ToLatLng(
      LocationManager::Instance().CurrentPlayerVectPosition() + way);
  // Who is caught stays away from his place: the next one has another.
  const std::string id =
      "orvex_forced_" + std::to_string(NetworkTimer::GetServerTime()) + "_" + std::to_string(_count);
  const uint64_t point = GeolocUtils::PointId(place.Lat, place.Lng);
  DinoPointFactory::CreateDinoPoint({.PointId = point,
                                     .PlaceId = id,
                                     .CenterPoint = place,
                                     .CellId = GeolocUtils::ShortRangeCellId(point),
                                     .ForcedDino = forced,
                                     .IsForced = true,
                                     .Source = SpawnSource::Required,
                                     .OriginalEntry = PlayableLocationWrapper::CreateForCurrentSystem(
                                         id, place.Lat, place.Lng, 0, {}, -1)});
}

}  // namespace Zal
