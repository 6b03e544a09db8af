// For who needn't know the states, but whether the player is in a certain one.
#pragma once
#include "session/states/game_state_controller.h"

namespace Zal {

inline bool IsAt(GameState state) { return GameStateController::Instance().IsInCurrentState(state); }

}  // namespace Zal
