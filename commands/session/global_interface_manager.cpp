#include "commands/session/global_interface_manager.h"

#include "commands/session/authored_data.h"
#include "commands/session/force_reload.h"
#include "commands/session/kill_switch.h"
#include "commands/session/last_used_language.h"
#include "commands/session/loop_in_progress.h"
#include "commands/session/new_session.h"
#include "commands/session/ping.h"
#include "commands/session/predownload_state.h"
#include "commands/session/server_version.h"
#include "commands/session/start_bootstrap.h"
#include "commands/session/total_spent.h"
#include "commands/session/welcome_back_bootstrap.h"

namespace Zal {

GlobalInterfaceManager::GlobalInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<Ping_Dispatcher>();
  AddCommand<GetServerVersion_Dispatcher>();
  AddCommand<AuthoredData_Dispatcher>();
  AddCommand<StartBootstrap_Dispatcher>();
  AddCommand<NewSession_Dispatcher>();
  AddCommand<GetPredownloadState_Dispatcher>();
  AddCommand<SetPredownloadState_Dispatcher>();
  AddCommand<HaveLoopInProgress_Dispatcher>();
  AddCommand<HaveLoopInProgressReceived_Dispatcher>();
  AddCommand<GetKillSwitch_Dispatcher>();
  AddCommand<SetTotalSpent_Dispatcher>();
  AddCommand<WelcomeBackBootstrap_Dispatcher>();
  AddCommand<ForceReload_Dispatcher>();
  AddCommand<SetLastUsedLanguage_Dispatcher>();
}

}  // namespace Zal
