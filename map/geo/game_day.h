// The days of the game go by the sun: the hours between midnight and dawn belong to the day before. Client and server
// ask the same functions.
#pragma once
#include "data/framework/running_game.h"
#include "map/geo/orv_lat_lng.h"

namespace Zal {

struct GameDay {
  // By the time at the place; in milliseconds since 1970.
  static Orvex::DateTime At(const OrvLatLng& place, int64_t time);
  // All of one day.
  static DayMoment MomentAt(Orvex::DateTime now, Orvex::DateTime sunrise, Orvex::DateTime sunset);
};

}  // namespace Zal
