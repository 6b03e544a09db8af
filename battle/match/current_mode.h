// For who needn't know a match, but whether one of a certain mode is under way.
#pragma once
#include "battle/match/match_controller.h"

namespace Zal {

// The mode that is being fought, or set up; Pvp_Legacy while none is, and Undefined while there is no controller.
inline GameMode CurrentMode() {
  return MatchController::IsValid() ? MatchController::Instance().Settings.GameMode : GameMode::Undefined;
}

}  // namespace Zal
