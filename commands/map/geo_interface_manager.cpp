#include "commands/map/geo_interface_manager.h"

#include "commands/map/creature_tracker.h"
#include "commands/map/daily_limits.h"
#include "commands/map/drone_scores.h"
#include "commands/map/gps_less.h"
#include "commands/map/pheromones.h"
#include "commands/map/raid_save.h"

namespace Zal {

GeoInterfaceManager::GeoInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  // --- Playing without GPS
  AddCommand<GpsLessSetMapMode_Dispatcher>();
  AddCommand<GpsLessSetInfoPopupSeen_Dispatcher>();

  // --- The drone
  AddCommand<DroneCompleted_Dispatcher>();
  AddCommand<DroneStart_Dispatcher>();
  AddCommand<DroneExited_Dispatcher>();
  AddCommand<DroneStartVerified_Dispatcher>();
  AddCommand<DroneGetSpawnLocationLockTime_Dispatcher>();
  AddCommand<RadarDinoFocussed_Dispatcher>();
  AddCommand<GetDroneSessionLimit_Dispatcher>();
  AddCommand<GetDinoRarityDailyCatch_Dispatcher>();
  AddCommand<GetDroneHighScores_Dispatcher>();

  // --- Scents and daily limits
  AddCommand<ConsumePheromone_Dispatcher>();
  AddCommand<GetActivatedPheromone_Dispatcher>();
  AddCommand<UpdateActivatedPheromone_Dispatcher>();
  AddCommand<GetDailyLimits_Dispatcher>();
  AddCommand<GetBrawlDailyVictoryLimit_Dispatcher>();

  // --- Raids
  AddCommand<GetRaid_Dispatcher>();
  AddCommand<EditRaidSave_Dispatcher>();

  // --- The creature tracker
  AddCommand<GetCreatureTrackerSave_Dispatcher>();
  AddCommand<ModifyCreatureTrackerSlots_Dispatcher>();
  AddCommand<PurchaseTrackerSlot_Dispatcher>();
}

}  // namespace Zal
