/*
 * Gathers the session's dispatchers under one manager, adding each by its type in the constructor.
 * Requests and the pushed reload order are added the same way, so a new dispatcher here needs its
 * own line.
 */
#include "commands/session/global_interface_manager.h"

#include "commands/session/authored_data.h"
#include "commands/session/force_reload.h"
#include "commands/session/kill_switch.h"
#include "commands/session/start_bootstrap.h"
#include "commands/session/welcome_back_bootstrap.h"

namespace Zal {

GlobalInterfaceManager::GlobalInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<AuthoredData_Dispatcher>();
  AddCommand<StartBootstrap_Dispatcher>();
  AddCommand<GetKillSwitch_Dispatcher>();
  AddCommand<WelcomeBackBootstrap_Dispatcher>();
  AddCommand<ForceReload_Dispatcher>();
}

}  // namespace Zal
