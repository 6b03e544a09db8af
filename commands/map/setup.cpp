#include "core/setup/setup.h"

#include "commands/map/creature_tracker.h"
#include "commands/map/daily_limits.h"
#include "commands/map/drone_scores.h"
#include "commands/map/geo_interface_manager.h"
#include "commands/map/pheromones.h"
#include "commands/map/raid_save.h"
#include "commands/map/votes.h"
#include "events/drone_events.h"
#include "events/lobby_events.h"
#include "events/map_events.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup MAP_COMMANDS([](Engine::World& world) {
  DefineCommands<GeoInterfaceManager>(world);
  DefineCommands<VoteInterfaceManager>(world);
  FetchAtStartUp(world, CommandIds::GET_CREATURE_TRACKER_SAVE, EventDelegate::CreatureTrackerSaveRetrieved,
                 "OnCreatureTrackerSaveRetrieved");
  FetchAtStartUp(world, CommandIds::DRONE_GET_LOCK_TIME, EventDelegate::DroneLockTimeRetrieved,
                 "OnDroneLockTimeRetrieved");
  FetchAtStartUp(world, CommandIds::GET_DRONE_SESSION_LIMIT, EventDelegate::DroneSessionLimitRetrieved,
                 "OnDroneSessionLimitRetrieved");
  FetchAtStartUp(world, CommandIds::GET_DRONE_HIGH_SCORES, EventDelegate::DroneHighScoresMapRetrieved);
  FetchAtStartUp(world, CommandIds::GET_ACTIVATED_PHEROMONE, EventDelegate::ActivatedPheromoneRetrieved,
                 "OnActivatedPheromoneRetrieved");
  FetchAtStartUp(world, CommandIds::GET_DAILY_LIMITS, EventDelegate::DailyLimitsRetrieved,
                 "OnDailyLimitsRetrieved");
  FetchAtStartUp(world, CommandIds::GET_RAID, EventDelegate::RaidLoaded);
  Answer<&RunningGame::RaidWins>(
      [](const std::string& raidId) { return PlayerSave::Instance().Get<RaidSave>().GetWinCount(raidId); });
});

}  // namespace Zal
