#include "map/world/sun_times.h"

#include "core/logging/log_wrapper.h"
#include "core/prefs/local_data_manager.h"
#include "map/geo/game_day.h"
#include "map/geo/geoloc_utils.h"
#include "map/geo/sunlight.h"
#include "map/world/forced_map.h"
#include "map/world/location_manager.h"
#include "map/world/radar_manager.h"
#include "session/time/network_timer.h"
#include "session/time/time_util.h"

namespace Zal {

using Orvex::DateTime;
using Orvex::TimeSpan;

namespace {

// A client that starts again in the middle of a raid is there before any map: it goes by what the last map knew.
constexpr std::string_view OFFSET = "sun_utc_offset", SUNRISE = "sunrise_minutes", SUNSET = "sunset_minutes";

DayMoment RememberedMoment() {
  const LocalDataManager& prefs = LocalDataManager::Instance();
  const int32_t sunrise = prefs.LoadIntEntry(SUNRISE, -1);
  if (sunrise < 0) return DayMoment::Day;
  const int64_t offset = prefs.LoadIntEntry(OFFSET, 0) * int64_t(TimeUtil::HourInMs);
  const DateTime now = GeolocUtils::TimeStampToDateTime(double(NetworkTimer::GetServerTime() + offset));
  return GameDay::MomentAt(now, now.Date() + TimeSpan::FromMinutes(sunrise),
                           now.Date() + TimeSpan::FromMinutes(prefs.LoadIntEntry(SUNSET, 0)));
}

}  // namespace

void SunTimes::SetSunTimeInfo() {
  // Once the map was there, its origin stays known.
  if (!_sunInfo && !RadarManager::IsValid()) {
    return LogWrapper::LogError(
        "SunTimes.SetSunTimeInfo: Failed create SunInfo. mInstance:True, RadarManager.IsValid:False");
  }
  const OrvLatLng& origin = LocationManager::Instance().Origin();
  _sunInfo = SunInfo();
  _sunInfo->UtcOffset = GeolocUtils::UtcTimeOffset(origin.Lng);
  _sunInfo->date = _sunInfo->sunrise = _sunInfo->sunset = GetTime();
  if (CalculateSunRiseSetTimes(origin, *_sunInfo) && _sunInfo->sunrise == _sunInfo->sunset)
    LogWrapper::Log("The sun neither rises nor sets here today: it counts as day.");
  LocalDataManager& prefs = LocalDataManager::Instance();
  prefs.SaveSingleEntry(OFFSET, _sunInfo->UtcOffset);
  prefs.SaveSingleEntry(SUNRISE, _lastSunrise);
  prefs.SaveSingleEntry(SUNSET, _lastSunset);
}

bool SunTimes::CalculateSunRiseSetTimes(const OrvLatLng& place, SunInfo& info) {
  if (info.UtcOffset * place.Lng < 0) {
    LogWrapper::LogWarning("WARNING: time zone and longitude are incompatible!");
    return false;
  }
  const Sunlight light = Sunlight::On(info.date, place, info.UtcOffset);
  _lastSunrise = light.Sunrise.value_or(_lastSunrise);
  _lastSunset = light.Sunset.value_or(_lastSunset);
  info.sunrise = info.date.Date() + TimeSpan::FromMinutes(_lastSunrise);
  info.sunset = info.date.Date() + TimeSpan::FromMinutes(_lastSunset);
  const bool hasNeither = !light.Sunrise && !light.Sunset;
  info.isSunrise = light.Sunrise || (hasNeither && light.IsUpAtTheEnd);
  info.isSunset = light.Sunset || (hasNeither && !light.IsUpAtTheEnd);
  return true;
}

DayMoment SunTimes::GetDayMoment() {
  if (const auto forced = ForcedMap::Instance().Moment) return *forced;
  if (!_sunInfo) return RememberedMoment();
  const DateTime now = GetTime();
  if (_sunInfo->date.Date() != now.Date()) SetSunTimeInfo();
  return GameDay::MomentAt(now, _sunInfo->sunrise, _sunInfo->sunset);
}

DateTime SunTimes::GetTime() const {
  const double offset = _sunInfo ? _sunInfo->UtcOffset : 0;
  const DateTime now = GeolocUtils::TimeStampToDateTime(double(NetworkTimer::GetServerTime()) +
                                                        offset * double(TimeUtil::HourInMs));
  return now + ForcedMap::Instance().Ahead;
}

bool SunTimes::IsNightBeforeSunrise() {
  return _sunInfo && GetDayMoment() == DayMoment::Night && GetTime() < _sunInfo->sunrise;
}

int64_t SunTimes::GetNextEndOfDay() {
  if (!_sunInfo) {
    LogWrapper::LogError("SunTimes.GetNextEndOfDay: _sunInfo is still null");
    return 0;
  }
  const int64_t now = GetTime().ToUnixMilliseconds();
  // At night, the day before goes on until dawn, also after its end on the clock.
  const int64_t midnight = GetTime().Date().ToUnixMilliseconds();
  return TimeUtil::GetNextEndOfDay(IsNightBeforeSunrise() ? midnight : now);
}

DateTime SunTimes::GetDateTimeOfWeek() {
  if (!_sunInfo) LogWrapper::LogError("SunTimes.GetDateTimeOfWeek: _sunInfo is still null");
  const DateTime today = IsNightBeforeSunrise() ? GetTime() - TimeSpan::FromDays(1) : GetTime();
  const int32_t wanted = ForcedMap::Instance().WeekDay.value_or(today.DayOfWeek());
  return today + TimeSpan::FromDays((wanted - today.DayOfWeek() + 7) % 7);
}

int32_t SunTimes::GetMonthBasedOnFirstMondaySince1970() const {
  const DateTime now = GetTime();
  const int32_t daysSinceMonday = (now.DayOfWeek() + 6) % 7;
  const int32_t month = now.Year() * 12 + now.Month() - 23640;
  return daysSinceMonday < now.Day() ? month : month - 1;
}

}  // namespace Zal
