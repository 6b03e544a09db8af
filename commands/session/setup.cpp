#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/session/authored_data.h"
#include "commands/session/global_interface_manager.h"
#include "commands/session/version_check.h"
#include "events/start_up_events.h"

namespace Zal {

const Setup SESSION_COMMANDS([](Engine::World& world) {
  DefineCommands<GlobalInterfaceManager>(world);
  DefineCommand<GetAuthoredData_Request>(world, &EventDelegate::OnGetAuthoredData);
  world.Get<InterfaceManagers>().Make.push_back([&world](const CommandServices& services) {
    return std::make_unique<VersionCheckInterfaceManager>(services, world.Get<CheckedCommands>());
  });
});

}  // namespace Zal
