#include "engine/core/machine_date.h"

#include <cstdlib>
#include <string>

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

void BeginOnTestDay() {
  using namespace std::chrono;
  const sys_seconds noon = sys_days(December / 28 / 2026) + hours(12);
  const seconds ahead = noon - floor<seconds>(system_clock::now());
  setenv("CLOCK_AHEAD", std::to_string(ahead.count()).c_str(), 0);
}

}  // namespace Engine
