// A creature lives at a place for a part of each cycle. Cycles follow one another from a fixed time on, so that all
// players meet the same creature. Times are in seconds since 1970.
#pragma once
#include <cstdint>

#include "commands/map/spawn_location_info.h"

namespace Zal {

struct SpawnCycle {
  int64_t Start = 0, End = 0;
  int64_t DateOfDeath = 0;
  int32_t Seed = 0;  // of all draws in this cycle

  // That in which the time lies; without a length, the first one, which ends as it begins.
  static SpawnCycle At(int64_t time, const SpawnLocationInfo& place);
};

}  // namespace Zal
