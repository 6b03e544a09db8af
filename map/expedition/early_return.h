// A video for a drone that is out: it shortens the trip, or brings the drone back towards the end. Main thread.
#pragma once
#include <string>

#include "engine/tasks/task.h"

namespace Zal {

struct EarlyReturn {
  // One is worth while. In the last seconds it would take longer than the trip.
  static bool CanWatch(int64_t secondsLeft);
  static Engine::Task<> Watch(std::string species);
};

}  // namespace Zal
