#include "core/setup/setup.h"

#include "battle/scene/battle_state.h"

namespace Zal {

const Setup BATTLE_SCENES([](Engine::World& world) {
  DefineGameState<Battle_State>(world, GameState::Battle);
});

}  // namespace Zal
