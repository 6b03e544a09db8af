// Journeys begin at noon, in universal time, so that no day ends and no live event changes on their way. tools/at sets
// another moment. Games in processes of their own begin at the same one.
#include <chrono>
#include <cstdlib>

namespace {

const bool IS_NOON = [] {
  using namespace std::chrono;
  const auto sinceMidnight = floor<seconds>(system_clock::now()).time_since_epoch() % days(1);
  const seconds ahead = (days(1) + hours(12) - sinceMidnight) % days(1);
  return setenv("CLOCK_AHEAD", std::to_string(ahead.count()).c_str(), 0) == 0;
}();

}  // namespace
