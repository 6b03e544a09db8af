#include "core/setup/setup.h"

#include "battle/match/arena_choice.h"
#include "battle/match/match_controller.h"
#include "core/setup/definitions.h"
#include "session/login/post_bootstrap_router.h"

namespace Zal {

const Setup MATCH([](Engine::World& world) {
  DefineManager<MatchController>(world);
  world.Get<NextArena>().Find = [] {
    return MatchController::IsValid() ? ShownArenaOf(MatchController::Instance()) : ShownArena();
  };
  PostBootstrapRouter::IsWatching = [] {
    return MatchController::IsValid() && MatchController::Instance().Settings.IsWatched();
  };
});

}  // namespace Zal
