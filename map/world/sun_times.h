// The time where the map lies, by the sun: what part of the day it is there, and which day of the game, for
// which the hours between midnight and dawn belong to the day before. Main thread only.
#pragma once
#include "core/singleton/singleton.h"
#include "data/framework/running_game.h"
#include "map/geo/orv_lat_lng.h"

namespace Zal {

class SunTimes : public Singleton<SunTimes> {
 public:
  struct SunInfo {
    int32_t UtcOffset = 0;  // hours
    Orvex::DateTime date;   // when this was found out
    bool isSunrise = false, isSunset = false;
    Orvex::DateTime sunrise, sunset;
  };

  // Finds out sunrise and sunset of today. The map does so when it is created, and queries on a new day.
  void SetSunTimeInfo();
  DayMoment GetDayMoment();

  Orvex::DateTime GetTime() const;
  // Milliseconds since 1970, by the time here; 0 before there was a map.
  int64_t GetNextEndOfDay();
  // 0 is Sunday.
  int32_t GetDayWeek() { return GetDateTimeOfWeek().DayOfWeek(); }
  Orvex::DateTime GetDateTimeOfWeek();
  // Months since January 1970, which is 1; each begins on its first Monday.
  int32_t GetMonthBasedOnFirstMondaySince1970() const;

  // None are found where the place and the hours that it is ahead of universal time don't fit together, and
  // the answer is no.
  bool CalculateSunRiseSetTimes(const OrvLatLng& place, SunInfo& info);

 private:
  bool IsNightBeforeSunrise();

  std::optional<SunInfo> _sunInfo;
  // Of the latest days that had them; in minutes.
  int32_t _lastSunrise = 0, _lastSunset = 0;
};

}  // namespace Zal
