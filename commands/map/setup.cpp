#include "core/setup/setup.h"

#include "commands/map/creature_tracker.h"
#include "commands/map/geo_interface_manager.h"
#include "events/drone_events.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup MAP_COMMANDS([](Engine::World& world) {
  DefineCommands<GeoInterfaceManager>(world);
  FetchAtStartUp(world, CommandIds::GET_CREATURE_TRACKER_SAVE, EventDelegate::CreatureTrackerSaveRetrieved,
                 "OnCreatureTrackerSaveRetrieved");
});

}  // namespace Zal
