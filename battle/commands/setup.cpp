#include "core/setup/setup.h"

#include "battle/commands/battle_interface_manager.h"

namespace Zal {

const Setup BATTLE_COMMANDS([](Engine::World& world) { DefineCommands<BattleInterfaceManager>(world); });

}  // namespace Zal
