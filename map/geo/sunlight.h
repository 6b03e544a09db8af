// When the sun rises and sets at a place on a day, to the minute.
#pragma once
#include <cstdint>
#include <optional>

#include "base/values/time.h"
#include "map/geo/orv_lat_lng.h"

namespace Zal {

struct Sunlight {
  // Both in minutes since the day began by the place's own time; none on days without one.
  std::optional<int32_t> Sunrise, Sunset;
  // Without either, whether the sun stays up all day.
  bool IsUpAtTheEnd = false;

  // The time at the place is so many hours ahead of universal time.
  static Sunlight On(Orvex::DateTime date, const OrvLatLng& place, int32_t hoursAhead);
};

}  // namespace Zal
