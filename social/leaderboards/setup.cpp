#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "social/leaderboards/leaderboard_provider.h"

namespace Zal {

const Setup LEADERBOARDS([](Engine::World& world) { DefineManager<LeaderboardProvider>(world); });

}  // namespace Zal
