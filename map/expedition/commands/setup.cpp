#include "core/setup/setup.h"

#include "events/drone_events.h"
#include "map/expedition/commands/expedition_commands.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup EXPEDITION_COMMANDS([](Engine::World& world) {
  DefineCommands<ExpeditionInterfaceManager>(world);
  FetchAtStartUp(world, CommandIds::GET_EXPEDITION_DRONE_SAVE,
                 EventDelegate::ExpeditionDroneSaveRetrievedEvent, "OnExpeditionDroneSaveRetrieved");
});

}  // namespace Zal
