#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/matchmaking/match_making_main.h"
#include "features/matchmaking/match_making_state.h"
#include "features/matchmaking/matchmaking_commands.h"

namespace Zal {

const Setup MATCHMAKING([](Engine::World& world) {
  DefineGameState<MatchMaking_State2>(world, GameState::MatchMaking);
  DefineCommands<MatchmakingInterfaceManager>(world);
  DefineManager<MatchMakingClient>(world);
  DefineScene<MatchMakingMain>(world, MatchMakingMain::SCENE);
});

}  // namespace Zal
