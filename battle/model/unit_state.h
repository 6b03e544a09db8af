// Where a creature of a battle is.
#pragma once
#include <cstdint>

namespace Zal {

enum class UnitState : int32_t {
  UNKNOWN,
  IN_HAND,  // in the team, off the board
  ON_BOARD,
  DEAD,
  IN_HAND_UNAVAILABLE,
  DEAD_AND_NOT_ON_BOARD
};

}  // namespace Zal
