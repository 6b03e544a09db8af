#include "map/world/objects/map_object_distance_check.h"

#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "map/world/location_manager.h"
#include "map/world/objects/map_object_updater.h"
#include "map/world/radar_manager.h"

namespace Zal {

void MapObjectDistanceCheck::OnCreated() {
  MapObjectUpdater::Register(this, [this] { Execute(); });
  RangeStatusChanged(Distance::CulledRange);
}

void MapObjectDistanceCheck::OnDestroyed() { MapObjectUpdater::Unregister(this); }

void MapObjectDistanceCheck::RangeStatusChanged(Distance::Value newRangeState) {
  ObjectDistanceState = newRangeState;
  RangeChanged.Raise(newRangeState);
}

void MapObjectDistanceCheck::Execute() {
  if (!IsInRange() && Engine::World::Current().Clock.Time() < _sleepUntilTime) return;
  UpdateRange();
}

float MapObjectDistanceCheck::SquaredDistance() const {
  Engine::Vector3 place = Owner().Position();
  place.Y = 0;
  const Engine::Vector3 way = LocationManager::Instance().CurrentPlayerVectPosition() - place;
  return way.Dot(way);
}

Distance::Value MapObjectDistanceCheck::RangeAt(float squaredDistance) {
  const RadarManager& radar = RadarManager::Instance();
  const bool isSubscriber = RunningGame::Current().HasActiveSubscription();
  const float vip = radar.MapObjectVipLongRangeMaxDistanceSq();
  if (squaredDistance <= radar.MapObjectShortRangeMaxDistanceSq()) return Distance::ShortRange;
  if (squaredDistance <= (isSubscriber ? vip : radar.MapObjectLongRangeMaxDistanceSq()))
    return Distance::LongRange;
  if (!isSubscriber && squaredDistance <= vip) return Distance::VipRange;
  return squaredDistance <= radar.MapObjectVisibleRangeMaxDistanceSq() ? Distance::OutOfRange
                                                                       : Distance::CulledRange;
}

void MapObjectDistanceCheck::UpdateRange() {
  if (!RadarManager::IsValid()) return;
  const RadarManager& radar = RadarManager::Instance();
  const float squaredDistance = SquaredDistance();
  if (squaredDistance > radar.SleepModeDistanceSq()) {
    // Objects that were made together aren't measured together for ever.
    Engine::World& world = Engine::World::Current();
    _sleepUntilTime = world.Clock.Time() + radar.SleepModeTime() * world.Random.Range(0.85f, 1.15f);
  }
  const Distance::Value range = RangeAt(squaredDistance);
  // What somebody has shown again although it is too far away is hidden once more.
  const bool hasChanged = range == Distance::CulledRange ? Owner().IsActive() : range != ObjectDistanceState;
  if (hasChanged) RangeStatusChanged(range);
}

}  // namespace Zal
