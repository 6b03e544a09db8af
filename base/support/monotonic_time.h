// A moment of the system's monotonic clock, which never jumps: for time-outs, rate limits and durations.
// The default one is the clock's origin and stands for "not set". Any thread.
#pragma once
#include <compare>
#include <cstdint>
#include <string>

#include "base/values/time.h"

namespace Orvex {

class MonotonicTime {
 public:
  constexpr MonotonicTime() = default;
  constexpr explicit MonotonicTime(uint64_t ticks) : _ticks(ticks) {}

  // Stands still while the computer sleeps, so that nothing times out meanwhile.
  static MonotonicTime Now();
  // Goes on while it sleeps. Only to be compared with moments of its own kind.
  static MonotonicTime NowWithSleep();
  // Moves the clock of this process ahead, for tests that wait for something to time out.
  static void LetPass(TimeSpan span);
  // As if the computer had slept.
  static void LetSleep(TimeSpan span);

  uint64_t Ticks() const { return _ticks; }
  TimeSpan Elapsed() const { return Now() - *this; }

  // Results before the origin are the origin.
  MonotonicTime operator+(TimeSpan span) const;
  MonotonicTime operator-(TimeSpan span) const;
  // Negative when this moment is the earlier one.
  TimeSpan operator-(MonotonicTime other) const { return {static_cast<int64_t>(_ticks - other._ticks)}; }
  auto operator<=>(const MonotonicTime&) const = default;

  // The time since the origin, as TimeSpan writes it.
  std::string ToText() const { return TimeSpan{static_cast<int64_t>(_ticks)}.ToText(); }

 private:
  uint64_t _ticks = 0;
};

}  // namespace Orvex
