// What the camera of a battle shows. EventDelegate::MultiplayerCameraArrivalEvent tells it, with the creatures that it is
// about; there are none when it shows all.
#pragma once
#include <cstdint>

namespace Zal {

enum class BattleShot : int32_t { All, Arrival, Ability, Winners };

}  // namespace Zal
