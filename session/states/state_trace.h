// Tells monitoring how long the player waits until a part of the game is there (analytics/hub/performance_trace.h). The
// controller starts the time, the part's state stops it.
#pragma once
#include "analytics/hub/performance_trace.h"
#include "events/game_state.h"

namespace Zal {

struct StateTrace {
  static void Start(GameState state, GameState from);
  static void Stop(GameState state, const PerformanceTrace::Attributes& attributes = {});
};

}  // namespace Zal
