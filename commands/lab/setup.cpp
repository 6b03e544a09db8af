/*
 * Defines the lab's commands in a world through a static Setup.
 */
#include "core/setup/setup.h"

#include "commands/lab/lab_interface_manager.h"

namespace Zal {

const Setup PLAYER_COMMANDS([](Engine::World& world) { DefineCommands<LabInterfaceManager>(world); });

}  // namespace Zal
