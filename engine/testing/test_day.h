// Tests that play with live events begin at the same moment whatever the day is, so that the calendar alone makes none
// of them fail. tools/at sets another one. Games in processes of their own begin at it, too.
#pragma once
#include <chrono>
#include <cstdlib>
#include <string>

namespace Engine {

inline const bool IS_TEST_DAY = [] {
  using namespace std::chrono;
  const sys_seconds noon = sys_days(December / 28 / 2026) + hours(12);
  const seconds ahead = noon - floor<seconds>(system_clock::now());
  return setenv("CLOCK_AHEAD", std::to_string(ahead.count()).c_str(), 0) == 0;
}();

}  // namespace Engine
