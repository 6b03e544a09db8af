#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/matchmaking/match_making_main.h"

namespace Zal {

const Setup MATCHMAKING([](Engine::World& world) {
  DefineManager<MatchMakingClient>(world);
  DefineScene<MatchMakingMain>(world, MatchMakingMain::SCENE);
});

}  // namespace Zal
