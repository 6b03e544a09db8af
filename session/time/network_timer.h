// The server's time, against which the game's countdowns run, and a countdown itself. All times are
// milliseconds since 1970. Main thread only.
#pragma once
#include <optional>

#include "base/values/time.h"
#include "session/time/time_unit.h"

namespace Zal {

class NetworkTimer {
 public:
  // Whether the server's time is known and the server is there.
  static bool IsServerTimeAvailable();
  // While the connection is down, the last time that was read; before there was one, the device's.
  static int64_t GetServerTime();
  // The same as a date; 1970 begins until the first read.
  static Orvex::DateTime GetServerTimeOffset();
  static std::optional<Orvex::DateTime> Current();
  // The next moment at which a day begins in universal time.
  static int64_t GetNextMidnight();
  static Orvex::DateTime ToMidnight(Orvex::DateTime date) { return Orvex::DateTime(date.Date().Ticks()); }

  NetworkTimer() = default;
  static NetworkTimer CreateTimerEndIn(int64_t time, TimeUnit::Enum unit);
  static NetworkTimer CreateFromTimestamp(int64_t timestamp);

  void SetEndIn(int64_t time, TimeUnit::Enum unit);
  // Servers give seconds or milliseconds: small numbers are taken for seconds.
  void SetEndTimestamp(int64_t timestamp);

  // Never negative; the remainder of a unit is dropped.
  int64_t GetTimeRemaining(TimeUnit::Enum unit) const { return GetTimeRemainingAt(GetServerTime(), unit); }
  int64_t GetTimeRemainingAt(int64_t timestamp, TimeUnit::Enum unit) const;
  int64_t GetTimeSinceEnd(TimeUnit::Enum unit) const { return GetTimeSinceEndAt(GetServerTime(), unit); }
  int64_t GetTimeSinceEndAt(int64_t timestamp, TimeUnit::Enum unit) const;
  bool IsDone() const { return IsDoneAt(GetServerTime()); }
  bool IsDoneAt(int64_t timestamp) const { return GetTimeRemainingAt(timestamp, TimeUnit::Millisecond) < 1; }

  int64_t EndTimeStamp = 0;
};

}  // namespace Zal
