/*
 * Adds the dispatchers for the player's status, his resources, the new day and direct tracking,
 * once the base class has received the services.
 */
#include "commands/lab/lab_interface_manager.h"

#include "commands/lab/direct_tracking.h"
#include "commands/lab/get_player_status.h"
#include "commands/lab/get_resources.h"
#include "commands/lab/start_new_day.h"

namespace Zal {

LabInterfaceManager::LabInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetPlayerStatus_Dispatcher>();
  AddCommand<GetResources_Dispatcher>();
  AddCommand<StartNewDay_Dispatcher>();
  AddCommand<DirectTracking_Dispatcher>();
}

}  // namespace Zal
