// Runs something a little later, for instance when a popup's layout has settled, even if the screen that
// asked for it is gone by then: the action looks whether what it needs still exists. Main thread only.
#pragma once
#include <functional>

namespace Zal {

struct DelayedExecutionUtil {
  // At the end of this frame, or of a later one.
  static void ExecuteAfterFrame(std::function<void()> action, int32_t frames = 1);
  // In game time; without a length, at the end of this frame.
  static void ExecuteAfterSeconds(std::function<void()> action, float seconds);
};

}  // namespace Zal
