// Dates and lengths of time in ticks of 100 nanoseconds.
#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/values/units_of_time.h"
#include "engine/fields/type_of.h"

namespace Orvex {

struct TimeSpan {
  static constexpr int64_t TICKS_PER_SECOND = 10'000'000;

  static constexpr TimeSpan FromTicks(int64_t ticks) { return {ticks}; }
  static TimeSpan FromSeconds(double seconds);
  static constexpr TimeSpan FromMilliseconds(int64_t milliseconds) { return {milliseconds * 10'000}; }
  static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * SECONDS_PER_MINUTE); }
  static TimeSpan FromHours(double hours) { return FromSeconds(hours * SECONDS_PER_HOUR); }
  static TimeSpan FromDays(double days) { return FromSeconds(days * SECONDS_PER_DAY); }

  double TotalSeconds() const { return double(Ticks) / TICKS_PER_SECOND; }
  double TotalMilliseconds() const { return double(Ticks) / 10'000; }
  double TotalMinutes() const { return TotalSeconds() / SECONDS_PER_MINUTE; }
  double TotalHours() const { return TotalSeconds() / SECONDS_PER_HOUR; }
  double TotalDays() const { return TotalSeconds() / SECONDS_PER_DAY; }
  // The parts of the length, as a clock shows them.
  int32_t Days() const { return int32_t(Ticks / TICKS_PER_SECOND / SECONDS_PER_DAY); }
  int32_t Hours() const { return int32_t(Ticks / TICKS_PER_SECOND / SECONDS_PER_HOUR % 24); }
  int32_t Minutes() const { return int32_t(Ticks / TICKS_PER_SECOND / SECONDS_PER_MINUTE % 60); }
  int32_t Seconds() const { return int32_t(Ticks / TICKS_PER_SECOND % 60); }

  // "-1.02:03:04.0500000": days and fraction only when there are any.
  std::string ToText() const;

  auto operator<=>(const TimeSpan&) const = default;
  TimeSpan operator+(TimeSpan other) const { return {Ticks + other.Ticks}; }
  TimeSpan operator-(TimeSpan other) const { return {Ticks - other.Ticks}; }
  TimeSpan operator-() const { return {-Ticks}; }

  int64_t Ticks = 0;
};

enum class DateKind : uint8_t { Unspecified, Utc, Local };

// A date and time of day, counted from the first day of year 1. Comparing looks at the count alone, not at
// the kind.
class DateTime {
 public:
  constexpr DateTime() = default;
  constexpr explicit DateTime(int64_t ticks, DateKind kind = DateKind::Unspecified)
      : _ticks(ticks), _kind(kind) {}
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
           DateKind kind = DateKind::Unspecified);

  static DateTime FromUnixMilliseconds(int64_t milliseconds);
  static DateTime FromUnixSeconds(int64_t seconds) { return FromUnixMilliseconds(seconds * 1000); }
  // The machine's clock. Code that tests step asks the world's clock instead.
  static DateTime UtcNow();

  int64_t Ticks() const { return _ticks; }
  DateKind Kind() const { return _kind; }
  int64_t ToUnixMilliseconds() const;
  int64_t ToUnixSeconds() const;
  DateTime ToUniversal() const;
  DateTime ToLocal() const;
  DateTime Date() const {
    return DateTime(_ticks - _ticks % (SECONDS_PER_DAY * TimeSpan::TICKS_PER_SECOND), _kind);
  }
  int Year() const;
  int Month() const;
  int Day() const;
  int DayOfWeek() const;  // 0 is Sunday
  TimeSpan TimeOfDay() const { return {_ticks % (SECONDS_PER_DAY * TimeSpan::TICKS_PER_SECOND)}; }

  DateTime operator+(TimeSpan span) const { return DateTime(_ticks + span.Ticks, _kind); }
  DateTime operator-(TimeSpan span) const { return DateTime(_ticks - span.Ticks, _kind); }
  TimeSpan operator-(DateTime other) const { return {_ticks - other._ticks}; }
  std::strong_ordering operator<=>(DateTime other) const { return _ticks <=> other._ticks; }
  bool operator==(DateTime other) const { return _ticks == other._ticks; }

  // Patterns of "yyyy", "MM", "dd", "HH", "mm", "ss", "fff"; everything else stands for itself.
  std::string ToText(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;
  // Reads "yyyy-MM-dd", optionally followed by "T" or a blank, "HH:mm:ss", a fraction, and "Z" or an offset.
  static std::optional<DateTime> Parse(std::string_view text);

 private:
  int64_t _ticks = 0;
  DateKind _kind = DateKind::Unspecified;
};

}  // namespace Orvex

// Dates and lengths of time may be fields: readers know them by their type.
template <>
struct Engine::ValueTypeFor<Orvex::DateTime> {
  static constexpr PlainValueType<Orvex::DateTime, ValueKind::Other> TYPE{};
};
template <>
struct Engine::ValueTypeFor<Orvex::TimeSpan> {
  static constexpr PlainValueType<Orvex::TimeSpan, ValueKind::Other> TYPE{};
};
