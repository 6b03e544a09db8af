/*
 * Draws each pause at random around a base that grows up to a limit.
 */
#include "sdk/http/back_off.h"

#include <algorithm>
#include <random>

namespace Kestova {

int64_t ExponentialBackOff::NextBackOff() {
  static std::minstd_rand random{std::random_device()()};
  const double longest = double(_pauses.LongestMs);
  const double from = std::min(_next * (1 - _pauses.Spread), longest),
               to = std::min(_next * (1 + _pauses.Spread), longest);
  // By default the first pause lies between 5,000 and 15,000 ms, the second between 10,000 and
  // 30,000.
  _next = std::min(_next * _pauses.Growth, longest);
  return int64_t(std::uniform_real_distribution(from, std::max(from, to))(random));
}

}  // namespace Kestova
