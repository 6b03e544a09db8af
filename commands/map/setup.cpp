#include "core/setup/setup.h"

#include "commands/map/drone_scores.h"
#include "commands/map/geo_interface_manager.h"
#include "commands/map/votes.h"
#include "events/drone_events.h"
#include "events/map_events.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup MAP_COMMANDS([](Engine::World& world) {
  DefineCommands<GeoInterfaceManager>(world);
  DefineCommands<VoteInterfaceManager>(world);
  FetchAtStartUp(world, CommandIds::DRONE_GET_LOCK_TIME, EventDelegate::DroneLockTimeRetrieved,
                 "OnDroneLockTimeRetrieved");
  FetchAtStartUp(world, CommandIds::GET_DRONE_SESSION_LIMIT, EventDelegate::DroneSessionLimitRetrieved,
                 "OnDroneSessionLimitRetrieved");
  FetchAtStartUp(world, CommandIds::GET_DRONE_HIGH_SCORES, EventDelegate::DroneHighScoresMapRetrieved);
});

}  // namespace Zal
