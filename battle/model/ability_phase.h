// The moments of an ability, as the camera and the board follow them (EventDelegate::IntendedAbilityPhaseChanged). The first
// two are only seen where several creatures fight at once.
#pragma once
#include <cstdint>

namespace Zal {

enum class AbilityPhase : int32_t {
  None = -1,
  CameraTargetPhase,
  PreCameraWindUpPhase,  // comes before the one above
  TargetingSelfExtraDelay,
  PreAbilityPhase,
  CutSceneAbilityPhase,
  PosAbilityPhase,
  Done
};

}  // namespace Zal
