// Fractional numbers travel as whole ones: the value times ten million.
#pragma once
#include <cstdint>

#include "base/values/numbers.h"

namespace Zal {

struct DataConstants {
  static constexpr float DATA_FLOAT_DENOMINATOR = 10'000'000;
  // The largest whole number that a double holds exactly; also the amount of an unlimited maximum.
  static constexpr int64_t DATA_MAX_LONG_SAFE = 9'007'199'254'740'991;

  // Beyond the range it gives the nearest limit, but the smallest number for infinity; 0 for not-a-number.
  template <class Real>
  static int64_t ToLong(Real value) {
    const Real product = value * static_cast<Real>(DATA_FLOAT_DENOMINATOR);
    const bool isInfinite = product == std::numeric_limits<Real>::infinity();
    return isInfinite ? std::numeric_limits<int64_t>::min() : Orvex::ToInteger<int64_t>(product);
  }
  static float FromLong(int64_t number) { return static_cast<float>(number) / DATA_FLOAT_DENOMINATOR; }
};

}  // namespace Zal
