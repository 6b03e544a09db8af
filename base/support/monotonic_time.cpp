#include "base/support/monotonic_time.h"

#include <atomic>
#include <ctime>

#include "base/values/text.h"
#include "engine/core/error.h"

namespace Orvex {

namespace {

std::atomic<int64_t> letPass = 0, letSleep = 0;

uint64_t Magnitude(TimeSpan span) {
  const auto ticks = static_cast<uint64_t>(span.Ticks);
  return span.Ticks < 0 ? 0 - ticks : ticks;
}

MonotonicTime Read(clockid_t clock) {
  timespec time{};
  if (const int error = clock_gettime(clock, &time)) {
    throw Engine::Error(Format("`clock_gettime` failed with error code ({0}).", error));
  }
  const int64_t ticks = time.tv_sec * TimeSpan::TICKS_PER_SECOND + time.tv_nsec / 100;
  return MonotonicTime(static_cast<uint64_t>(ticks + letPass.load(std::memory_order_relaxed)));
}

}  // namespace

MonotonicTime MonotonicTime::Now() { return Read(CLOCK_MONOTONIC); }
MonotonicTime MonotonicTime::NowWithSleep() { return Read(CLOCK_BOOTTIME) + TimeSpan{letSleep}; }

void MonotonicTime::LetPass(TimeSpan span) { letPass += span.Ticks; }
void MonotonicTime::LetSleep(TimeSpan span) { letSleep += span.Ticks; }

MonotonicTime MonotonicTime::operator+(TimeSpan span) const {
  const uint64_t distance = Magnitude(span);
  if (span.Ticks >= 0) return MonotonicTime(_ticks + distance);
  return MonotonicTime(distance > _ticks ? 0 : _ticks - distance);
}

MonotonicTime MonotonicTime::operator-(TimeSpan span) const {
  const uint64_t distance = Magnitude(span);
  if (span.Ticks < 0) return MonotonicTime(_ticks + distance);
  return MonotonicTime(distance > _ticks ? 0 : _ticks - distance);
}

}  // namespace Orvex
