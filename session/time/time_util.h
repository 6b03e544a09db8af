// Time as players see it. Times are milliseconds since 1970. Main thread only.
#pragma once
#include <string>

#include "base/values/units_of_time.h"
#include "session/time/network_timer.h"

namespace Zal {

struct TimeUtil {
  static constexpr int64_t DayInMs = Orvex::MS_PER_DAY;
  static constexpr int64_t HourInMs = Orvex::MS_PER_HOUR;
  static constexpr int64_t MinuteInMs = Orvex::MS_PER_MINUTE;
  static constexpr int64_t SecondInMs = Orvex::MS_PER_SECOND;

  // 0 while the server's time isn't available.
  static int64_t GetCurrentTime();
  static Orvex::DateTime GetCurrentTimeAsDateTimeOffest() { return NetworkTimer::GetServerTimeOffset(); }
  static int64_t GetTimeAtLogin() { return GetCurrentTime(); }
  // The login before this one, as the server told it; the present time when it didn't.
  static int64_t GetTimeAtLastLogin();

  static constexpr int64_t GetMinutesInSec(int64_t minutes) { return minutes * Orvex::SECONDS_PER_MINUTE; }
  static constexpr int64_t GetMinutesInMSec(int64_t minutes) { return minutes * MinuteInMs; }
  static constexpr int64_t GetHoursInMSec(int64_t hours) { return hours * HourInMs; }
  static constexpr int64_t GetSecInMSec(int64_t seconds) { return seconds * SecondInMs; }
  static constexpr int64_t GetMSecInMinutes(int64_t milliseconds) { return milliseconds / MinuteInMs; }
  static constexpr int64_t GetDaysInSec(int64_t days) { return days * Orvex::SECONDS_PER_DAY; }
  static constexpr int64_t GetTimestampFromDetails(int32_t hours, int32_t minutes, int32_t seconds) {
    return hours * HourInMs + minutes * MinuteInMs + seconds * SecondInMs;
  }

  // Whole days and hours; negative when the newest is earlier.
  static constexpr int64_t GetNumberOfDaysBetween(int64_t oldest, int64_t newest) {
    return (newest - oldest) / DayInMs;
  }
  static constexpr int64_t GetNumberOfHoursBetween(int64_t oldest, int64_t newest) {
    return (newest - oldest) / HourInMs;
  }
  static constexpr bool IsLessThanOneDayApart(int64_t last, int64_t next) {
    return GetNumberOfDaysBetween(last, next) == 0;
  }
  static constexpr bool IsConsecutiveDay(int64_t last, int64_t next) {
    return GetNumberOfDaysBetween(last, next) < 2;
  }
  static bool IsSameDay(int64_t last, int64_t next, bool localTime);
  // Both ends excluded.
  static constexpr bool IsTimeWithinRange(int64_t time, int64_t start, int64_t end) {
    return start < time && time < end;
  }

  static Orvex::DateTime TimestampToDateTime(int64_t timestamp, bool localTime);
  static Orvex::DateTime GetCurrentDateFromTime(int64_t time) { return TimestampToDateTime(time, false); }
  // At 5:00, when the map's ordinary towers begin anew. Most else does so at NetworkTimer::GetNextMidnight.
  static int64_t GetNextEndOfDay(int64_t timestamp) { return GetLastEndOfDay(timestamp) + DayInMs; }
  static int64_t GetLastEndOfDay(int64_t timestamp);

  // A duration as a clock shows it: "01:05", "1:02:03".
  static std::string FormatTimestamp(int64_t time);
  static std::string GetStringTime(int32_t time);  // one of its numbers
  // The two largest units of a countdown, as in "12h 34m".
  static std::string GetTimerText(int32_t timeRemaining, TimeUnit::Enum unit);
  static std::string GetFormatedString(Orvex::TimeSpan time) { return GetFormatedString(time, ""); }
  // With this before numbers of one digit.
  static std::string GetFormatedString(Orvex::TimeSpan time, const char* padding);
};

}  // namespace Zal
