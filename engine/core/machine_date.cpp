#include "engine/core/machine_date.h"

#include <cstdlib>

namespace Engine {

std::chrono::seconds ClockAhead() {
  static const std::chrono::seconds AHEAD([] {
    const char* seconds = std::getenv("CLOCK_AHEAD");
    return seconds ? std::strtoll(seconds, nullptr, 10) : 0;
  }());
  return AHEAD;
}

std::chrono::system_clock::time_point MachineDate() {
  return std::chrono::system_clock::now() + ClockAhead();
}

}  // namespace Engine
