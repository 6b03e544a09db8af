#include "commands/map/geo_interface_manager.h"

#include "commands/map/drone_scores.h"
#include "commands/map/drone_session.h"

namespace Zal {

GeoInterfaceManager::GeoInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<DroneCompleted_Dispatcher>();
  AddCommand<DroneStart_Dispatcher>();
  AddCommand<DroneExited_Dispatcher>();
  AddCommand<DroneStartVerified_Dispatcher>();
  AddCommand<DroneGetSpawnLocationLockTime_Dispatcher>();
  AddCommand<RadarDinoFocussed_Dispatcher>();
  AddCommand<GetDroneSessionLimit_Dispatcher>();
  AddCommand<GetDinoRarityDailyCatch_Dispatcher>();
  AddCommand<GetDroneHighScores_Dispatcher>();
}

}  // namespace Zal
