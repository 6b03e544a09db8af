#include "commands/map/geo_interface_manager.h"

#include "commands/map/drone_session.h"

namespace Zal {

GeoInterfaceManager::GeoInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<DroneCompleted_Dispatcher>();
  AddCommand<DroneStart_Dispatcher>();
  AddCommand<DroneExited_Dispatcher>();
  AddCommand<DroneStartVerified_Dispatcher>();
}

}  // namespace Zal
