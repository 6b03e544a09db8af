#include "engine/core/machine_date.h"

#include <cstdlib>

namespace Engine {

std::chrono::system_clock::time_point MachineDate() {
  static const std::chrono::seconds AHEAD([] {
    const char* seconds = std::getenv("CLOCK_AHEAD");
    return seconds ? std::strtoll(seconds, nullptr, 10) : 0;
  }());
  return std::chrono::system_clock::now() + AHEAD;
}

}  // namespace Engine
