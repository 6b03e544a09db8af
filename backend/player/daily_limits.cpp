#include "backend/player/daily_limits.h"

namespace Backend {

Zal::DailyLimitsSave& DailyLimits::Of(Account& player, int64_t now) {
  Zal::DailyLimitsSave& today = player.Get<DailyLimits>().Today;
  if (now >= today.GetNextResetTimeInMillisec()) {
    today = {};
    today.DailyTimeStamp = now;
    today.BrawlDailyVictoryResetTimestamp = today.GetNextResetTimeInMillisec();
    player.Did(DayBegun());
  }
  return today;
}

}  // namespace Backend
