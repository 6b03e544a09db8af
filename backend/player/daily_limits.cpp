#include "backend/player/daily_limits.h"

#include "base/values/units_of_time.h"

namespace Backend {

Zal::DailyLimitsSave& DailyLimits::Of(Account& player, int64_t now) {
  Zal::DailyLimitsSave& today = player.Get<DailyLimits>().Today;
  // A day that is yet to come began while the clock was wrong.
  if (now >= today.GetNextResetTimeInMillisec() || today.DailyTimeStamp > now + Orvex::MS_PER_DAY) {
    today = {};
    today.DailyTimeStamp = now;
    today.BrawlDailyVictoryResetTimestamp = today.GetNextResetTimeInMillisec();
    player.Did(DayBegun());
  }
  return today;
}

}  // namespace Backend
