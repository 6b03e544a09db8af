// What the mark beside a creature's health bar does to tell who acts first.
#pragma once
#include <cstdint>

namespace Zal {

enum class SpeedBarTrigger : int32_t {
  Unknown = -1,
  FasterIn,
  FasterIdle,
  FasterIdleIn,
  FasterDisable,
  FasterOut,
  HiddenInstant,
  SpeedTieIn,
  SpeedTieIdle,
  SpeedTieDisable,
  PriorityIn,
  PriorityOut,
  PriorityOutFastest,
  SpeedTransferIncrease,
  SpeedTransferDecrease
};

}  // namespace Zal
