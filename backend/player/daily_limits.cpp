#include "backend/player/daily_limits.h"

namespace Backend {

Zal::DailyLimitsSave& DailyLimits::Of(Account& player, int64_t now) {
  Zal::DailyLimitsSave& today = player.Get<DailyLimits>().Today;
  // A day that is yet to come began while the clock was wrong.
  constexpr int64_t DAY = 86'400'000;
  if (now >= today.GetNextResetTimeInMillisec() || today.DailyTimeStamp > now + DAY) {
    today = {};
    today.DailyTimeStamp = now;
    today.BrawlDailyVictoryResetTimestamp = today.GetNextResetTimeInMillisec();
    player.Did(DayBegun());
  }
  return today;
}

}  // namespace Backend
