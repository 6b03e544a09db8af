// For what only the start-up asks web services: they may be away for long while the game's server answers, or answer
// with errors. Nobody can wait for it. A component asks again in a routine of its own instead, which ends with it.
#pragma once
#include <algorithm>

#include "engine/scene/world.h"

namespace Zal {

// Asks again, less and less often, until the answer is there or the world ends.
inline Engine::Task<> AskUntilTold(Engine::Task<> (*ask)(), bool (*isTold)()) {
  constexpr double FIRST_PAUSE = 2, LONGEST_PAUSE = 30;  // seconds
  for (double seconds = FIRST_PAUSE;; seconds = std::min(seconds * 2, LONGEST_PAUSE)) {
    co_await ask();
    if (isTold()) co_return;
    co_await Engine::Delay(seconds);
    if (isTold()) co_return;
  }
}

}  // namespace Zal
