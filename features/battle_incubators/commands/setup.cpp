#include "core/setup/setup.h"

#include "commands/framework/command_ids.h"
#include "events/incubator_events.h"
#include "features/battle_incubators/commands/incubator_interface_manager.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup BATTLE_INCUBATOR_COMMANDS([](Engine::World& world) {
  DefineCommands<IncubatorInterfaceManager>(world);
  FetchAtStartUp(world, CommandIds::GET_BATTLE_INCUBATOR_LIST, EventDelegate::BattleIncubatorListRetrieved);
  FetchAtStartUp(world, CommandIds::GET_DAILY_BATTLE_INCUBATOR_LIST,
                 EventDelegate::DailyBattleIncubatorListRetrieved);
});

}  // namespace Zal
