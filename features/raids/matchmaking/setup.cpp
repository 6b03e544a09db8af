#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/raids/matchmaking/raid_matchmaking_commands.h"
#include "features/raids/matchmaking/raid_matchmaking_manager.h"
#include "features/raids/matchmaking/raid_reports.h"

namespace Zal {

const Setup RAID_MATCHMAKING([](Engine::World& world) {
  DefineCommands<RaidMatchmakingInterfaceManager>(world);
  DefineManager<RaidMatchmakingManager>(world);
  DefineManager<RaidReports>(world);
});

}  // namespace Zal
