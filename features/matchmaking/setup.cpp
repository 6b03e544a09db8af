#include "core/setup/setup.h"

#include "commands/battle/matchmaking_messages.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "features/matchmaking/match_making_main.h"
#include "features/matchmaking/match_making_state.h"

namespace Zal {

const Setup MATCHMAKING([](Engine::World& world) {
  DefineGameState<MatchMaking_State2>(world, GameState::MatchMaking);
  DefineCommand<GetMatchmakingScore_Request>(world);
  DefineManager<MatchMakingClient>(world);
  DefineScene<MatchMakingMain>(world, MatchMakingMain::SCENE);
});

}  // namespace Zal
