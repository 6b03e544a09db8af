// Arithmetic that C++ leaves undefined or different: the game's data and its server rely on these results.
#pragma once
#include <cmath>
#include <cstdint>
#include <limits>
#include <optional>
#include <string_view>
#include <type_traits>

namespace Orvex {

// Integers that wrap around at the ends of their range.
template <class T>
T AddWrapping(T a, T b) {
  using Unsigned = std::make_unsigned_t<T>;
  return static_cast<T>(static_cast<Unsigned>(a) + static_cast<Unsigned>(b));
}
template <class T>
T SubtractWrapping(T a, T b) {
  using Unsigned = std::make_unsigned_t<T>;
  return static_cast<T>(static_cast<Unsigned>(a) - static_cast<Unsigned>(b));
}
template <class T>
T MultiplyWrapping(T a, T b) {
  using Unsigned = std::make_unsigned_t<T>;
  return static_cast<T>(static_cast<Unsigned>(a) * static_cast<Unsigned>(b));
}

// A real number without its fraction. Beyond the range it gives the nearest limit, and 0 for not-a-number.
template <class Integer, class Real>
Integer ToInteger(Real value) {
  using Limits = std::numeric_limits<Integer>;
  if (std::isnan(value)) return 0;
  // The upper limit may round up when converted, so the comparison includes equality.
  if (value >= static_cast<Real>(Limits::max())) return Limits::max();
  if (value <= static_cast<Real>(Limits::min())) return Limits::min();
  return static_cast<Integer>(value);
}

// The nearest whole number; halves go to the even one.
inline double RoundHalfToEven(double value) {
  const double floor = std::floor(value);
  const double fraction = value - floor;
  if (fraction < 0.5) return floor;
  if (fraction > 0.5) return floor + 1;
  return std::fmod(floor, 2) == 0 ? floor : floor + 1;
}

// The number that a whole text stands for, or none. It may have a sign, and blanks around it.
std::optional<int64_t> ParseInteger(std::string_view text);
std::optional<double> ParseReal(std::string_view text);

}  // namespace Orvex
