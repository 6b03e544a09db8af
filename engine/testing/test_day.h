// Tests that play with live events begin at noon, in universal time, so that no day ends and no live event changes on
// their way. It is a noon some hours ahead: what the game has stored in files, which have the machine's date, seems old
// then, and is asked for anew. tools/at sets another moment. Games in processes of their own begin at the same one.
#pragma once
#include <chrono>
#include <cstdlib>
#include <string>

namespace Engine {

inline const bool IS_TEST_DAY = [] {
  using namespace std::chrono;
  const sys_seconds now = floor<seconds>(system_clock::now());
  const sys_seconds noon = ceil<days>(now + hours(4) - hours(12)) + hours(12);
  return setenv("CLOCK_AHEAD", std::to_string((noon - now).count()).c_str(), 0) == 0;
}();

}  // namespace Engine
