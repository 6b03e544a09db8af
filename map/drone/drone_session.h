// A game with the drone from the map and back: the server is told, the scene opens, the player plays, and the main menu
// shows what he won.
//
//   const auto launch = New<DroneLaunch>();
//   launch->Species = species, launch->Spawn = spawnInfo;
//   PlayDrone(launch).Forget();
//
// Whoever launches a drone needs nothing else; EventDelegate::DroneEndEvent tells how it ended.
#pragma once
#include <functional>

#include "commands/map/spawn_location_info.h"
#include "core/params/parameter_key.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/core/ptr.h"
#include "engine/tasks/task.h"
#include "map/world/objects/distance.h"

namespace Zal {

struct DroneLaunch : Engine::Object {
  Engine::Ptr<CreatureStaticData> Species;
  Engine::Ptr<SpawnLocationInfo> Spawn = Engine::New<SpawnLocationInfo>();
  int32_t NextSpawnCycleTime = 0;  // until when the place stays empty, in seconds since 1970
  int32_t BatteryPercent = 100;
  float Distance = 0;  // from the player, in metres
  Zal::Distance::Value DistanceState = Zal::Distance::ShortRange;
  double PlayerLatitude = 0, PlayerLongitude = 0;
  std::string EventTrackingId;          // of a live event, which may allow only so many games
  int32_t EventLimit = 0;               // 0: any number
  std::function<void()> WhenCollected;  // the map marks the place as empty

  // The state's parameter that holds this.
  static constexpr Key<Engine::Ptr<DroneLaunch>> PARAMETER = "DroneLaunch";
  // Set by the game when it is over and the player has seen the result.
  Engine::TaskSource<> Played;
};

// Ends when the player is back on the map and has seen his rewards. What fails brings him back, too.
Engine::Task<> PlayDrone(Engine::Ptr<DroneLaunch> launch);

}  // namespace Zal
