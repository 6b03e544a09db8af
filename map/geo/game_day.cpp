#include "map/geo/game_day.h"

#include "data/framework/assets_manager.h"
#include "data/records/map/radar_setting.h"
#include "map/geo/geoloc_utils.h"
#include "map/geo/sunlight.h"

namespace Zal {

using Orvex::DateTime;
using Orvex::TimeSpan;

DayMoment GameDay::MomentAt(DateTime now, DateTime sunrise, DateTime sunset) {
  // Where the sun doesn't rise or set.
  if (sunrise == sunset) return DayMoment::Day;
  const Engine::Ptr<RadarSetting> settings = GetConfiguration<RadarSetting>();
  const TimeSpan span = TimeSpan::FromMinutes(settings ? settings->DuskDawnTimeSpan : 0);
  const auto isNear = [&](DateTime moment) { return moment - span <= now && now <= moment + span; };
  if (isNear(sunrise)) return DayMoment::Dawn;
  if (isNear(sunset)) return DayMoment::Dusk;
  // Far in the north, the sun may set after midnight.
  const bool isDay = sunrise < sunset ? sunrise < now && now < sunset : now < sunset || sunrise < now;
  return isDay ? DayMoment::Day : DayMoment::Night;
}

DateTime GameDay::At(const OrvLatLng& place, int64_t time) {
  const int32_t hoursAhead = GeolocUtils::UtcTimeOffset(place.Lng);
  const DateTime now = DateTime::FromUnixMilliseconds(time) + TimeSpan::FromHours(hoursAhead);
  const Sunlight light = Sunlight::On(now, place, hoursAhead);
  if (!light.Sunrise || !light.Sunset) return now;
  const DateTime sunrise = now.Date() + TimeSpan::FromMinutes(*light.Sunrise);
  const DateTime sunset = now.Date() + TimeSpan::FromMinutes(*light.Sunset);
  const bool isBeforeSunrise = now < sunrise && MomentAt(now, sunrise, sunset) == DayMoment::Night;
  return isBeforeSunrise ? now - TimeSpan::FromDays(1) : now;
}

}  // namespace Zal
