#include "base/values/time.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <ctime>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "engine/core/machine_date.h"

namespace Orvex {

namespace {

constexpr int64_t UNIX_EPOCH_TICKS = 621'355'968'000'000'000;
constexpr int64_t TICKS_PER_DAY = SECONDS_PER_DAY * TimeSpan::TICKS_PER_SECOND;

std::chrono::year_month_day CalendarOf(int64_t ticks) {
  const int64_t days = (ticks - ticks % TICKS_PER_DAY - UNIX_EPOCH_TICKS) / TICKS_PER_DAY;
  return std::chrono::sys_days(std::chrono::days(days));
}

// Seconds by which the machine's local time is ahead at a moment.
int64_t LocalOffset(int64_t unixSeconds) {
  const time_t moment = unixSeconds;
  tm local{};
  tzset();  // the device may have come to another time zone
  localtime_r(&moment, &local);
  return local.tm_gmtoff;
}

}  // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) {
  // Some thousand years at most, so that it can still be added to a date.
  constexpr int64_t TICKS = 10'000, MOST = std::numeric_limits<int64_t>::max() / TICKS / 4;
  return {std::clamp(ToInteger<int64_t>(std::round(seconds * 1000)), -MOST, MOST) * TICKS};
}

std::string TimeSpan::ToText() const {
  const auto size = [](int64_t part) { return part < 0 ? -part : part; };
  std::string text = Ticks < 0 ? "-" : "";
  if (Days() != 0) text += Format("{0}.", size(Days()));
  text += Format("{0:00}:{1:00}:{2:00}", size(Hours()), size(Minutes()), size(Seconds()));
  const int64_t fraction = size(Ticks % TICKS_PER_SECOND);
  return fraction == 0 ? text : text + Format(".{0:D7}", fraction);
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateKind kind)
    : _kind(kind) {
  const std::chrono::sys_days date =
      std::chrono::year(year) / std::chrono::month(unsigned(month)) / std::chrono::day(unsigned(day));
  const int64_t seconds = hour * SECONDS_PER_HOUR + minute * SECONDS_PER_MINUTE + second;
  _ticks = UNIX_EPOCH_TICKS + date.time_since_epoch().count() * TICKS_PER_DAY +
           seconds * TimeSpan::TICKS_PER_SECOND;
}

// Within the years 1 to 9999, whatever a server says: dates can always be subtracted from each other.
DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
  constexpr int64_t EARLIEST = -62'135'596'800'000, LATEST = 253'402'300'799'999;
  return DateTime(UNIX_EPOCH_TICKS + std::clamp(milliseconds, EARLIEST, LATEST) * 10'000, DateKind::Utc);
}

DateTime DateTime::UtcNow() {
  const auto now = Engine::MachineDate().time_since_epoch();
  return DateTime(UNIX_EPOCH_TICKS + std::chrono::duration_cast<std::chrono::nanoseconds>(now).count() / 100,
                  DateKind::Utc);
}

int64_t DateTime::ToUnixMilliseconds() const { return (ToUniversal()._ticks - UNIX_EPOCH_TICKS) / 10'000; }
int64_t DateTime::ToUnixSeconds() const {
  return (ToUniversal()._ticks - UNIX_EPOCH_TICKS) / TimeSpan::TICKS_PER_SECOND;
}

DateTime DateTime::ToUniversal() const {
  if (_kind != DateKind::Local) return DateTime(_ticks, DateKind::Utc);
  const int64_t local = (_ticks - UNIX_EPOCH_TICKS) / TimeSpan::TICKS_PER_SECOND;
  const int64_t offset = LocalOffset(local - LocalOffset(local));
  return DateTime(_ticks - offset * TimeSpan::TICKS_PER_SECOND, DateKind::Utc);
}

DateTime DateTime::ToLocal() const {
  if (_kind == DateKind::Local) return *this;
  const int64_t offset = LocalOffset((_ticks - UNIX_EPOCH_TICKS) / TimeSpan::TICKS_PER_SECOND);
  return DateTime(_ticks + offset * TimeSpan::TICKS_PER_SECOND, DateKind::Local);
}

int DateTime::Year() const { return int(CalendarOf(_ticks).year()); }
int DateTime::Month() const { return int(unsigned(CalendarOf(_ticks).month())); }
int DateTime::Day() const { return int(unsigned(CalendarOf(_ticks).day())); }
int DateTime::DayOfWeek() const { return int((_ticks / TICKS_PER_DAY + 1) % 7); }

std::string DateTime::ToText(std::string_view pattern) const {
  const TimeSpan time = TimeOfDay();
  const std::pair<std::string_view, int> parts[] = {{"yyyy", Year()},
                                                    {"MM", Month()},
                                                    {"dd", Day()},
                                                    {"HH", time.Hours()},
                                                    {"mm", time.Minutes()},
                                                    {"ss", time.Seconds()},
                                                    {"fff", int(time.Ticks / 10'000 % 1000)}};
  std::string text;
  while (!pattern.empty()) {
    size_t used = 0;
    for (const auto& [letters, value] : parts) {
      if (!pattern.starts_with(letters)) continue;
      text += Format("{0:D" + std::to_string(letters.size()) + "}", value);
      used = letters.size();
      break;
    }
    if (used == 0) text += pattern[0];
    pattern.remove_prefix(std::max<size_t>(used, 1));
  }
  return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view given) {
  const std::string text(Trim(given));
  int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, used = 0;
  if (std::sscanf(text.c_str(), "%4d-%2d-%2d%n", &year, &month, &day, &used) < 3) return std::nullopt;
  std::string_view rest = std::string_view(text).substr(used);
  const auto date =
      std::chrono::year(year) / std::chrono::month(unsigned(month)) / std::chrono::day(unsigned(day));
  if (!date.ok() || year < 1) return std::nullopt;

  int64_t fraction = 0;
  if (!rest.empty() && (rest[0] == 'T' || rest[0] == ' ')) {
    if (std::sscanf(rest.data() + 1, "%2d:%2d:%2d%n", &hour, &minute, &second, &used) < 3)
      return std::nullopt;
    rest.remove_prefix(used + 1);
    if (rest.starts_with(".")) {
      rest.remove_prefix(1);
      for (int64_t unit = TimeSpan::TICKS_PER_SECOND / 10; !rest.empty() && isdigit(rest[0]); unit /= 10) {
        fraction += unit * (rest[0] - '0');
        rest.remove_prefix(1);
      }
    }
  }
  if (hour > 23 || minute > 59 || second > 59 || hour < 0 || minute < 0 || second < 0) return std::nullopt;

  DateKind kind = DateKind::Unspecified;
  int offsetHours = 0, offsetMinutes = 0;
  if (rest == "Z") {
    kind = DateKind::Utc;
  } else if (!rest.empty()) {
    if (rest[0] != '+' && rest[0] != '-') return std::nullopt;
    if (std::sscanf(rest.data() + 1, "%2d:%2d", &offsetHours, &offsetMinutes) < 2) return std::nullopt;
    kind = DateKind::Utc;
    if (rest[0] == '-') {
      offsetHours = -offsetHours;
      offsetMinutes = -offsetMinutes;
    }
  }
  const DateTime parsed(year, month, day, hour, minute, second, kind);
  return parsed + TimeSpan{fraction} -
         TimeSpan{(offsetHours * SECONDS_PER_HOUR + offsetMinutes * SECONDS_PER_MINUTE) *
                  TimeSpan::TICKS_PER_SECOND};
}

}  // namespace Orvex
