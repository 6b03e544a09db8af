#include "core/setup/setup.h"

#include "commands/session/global_interface_manager.h"
#include "commands/session/version_check.h"

namespace Zal {

const Setup SESSION_COMMANDS([](Engine::World& world) {
  DefineCommands<GlobalInterfaceManager>(world);
  world.Get<InterfaceManagers>().Make.push_back([&world](const CommandServices& services) {
    return std::make_unique<VersionCheckInterfaceManager>(services, world.Get<CheckedCommands>());
  });
});

}  // namespace Zal
