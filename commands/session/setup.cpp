#include "core/setup/setup.h"

#include "commands/session/global_interface_manager.h"

namespace Zal {

const Setup SESSION_COMMANDS([](Engine::World& world) { DefineCommands<GlobalInterfaceManager>(world); });

}  // namespace Zal
