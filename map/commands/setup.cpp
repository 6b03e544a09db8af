#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "events/map_events.h"
#include "map/commands/map_object_interface_manager.h"
#include "map/commands/supply_drops.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup MAP_OBJECT_COMMANDS([](Engine::World& world) {
  DefineCommands<MapObjectInterfaceManager>(world);
  DefineCommand<CollectSupplyDrop_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<ResetCooldownSupplyDrop_Request>(world);
  FetchAtStartUp(world, CommandIds::GEO_GET_SUPPLY_DROP, EventDelegate::SupplyDropRetrieved,
                 "OnSupplyDropRetrieved");
});

}  // namespace Zal
