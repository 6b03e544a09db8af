// The moments of an ability that the board follows.
#pragma once
#include "battle/forward.h"

namespace Zal::AbilityPhases {

constexpr AbilityPhase CameraTargetPhase{0}, PreCameraWindUpPhase{1}, Done{6};

}  // namespace Zal::AbilityPhases
