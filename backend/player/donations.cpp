#include "backend/player/donations.h"

#include "base/values/units_of_time.h"

namespace Backend {

using Orvex::MS_PER_DAY;

Donations& Donations::Of(Account& player) {
  Donations& donations = player.Get<Donations>();
  const int64_t now = player.World.Clock.Time(), today = now / MS_PER_DAY;
  // 1970 began on a Thursday, and weeks begin on Sundays.
  const int64_t week = ((now + donations.LocalTimeOffset) / MS_PER_DAY + 4) / 7;
  if (std::exchange(donations.Day, today) != today) {
    const int64_t cooldown = donations.GiftDailyInfo.NextRequestTime;
    donations.GiftDailyInfo = {};
    // One that is longer than a day began by a wrong clock.
    donations.GiftDailyInfo.NextRequestTime = cooldown > now + MS_PER_DAY ? 0 : cooldown;
    std::erase_if(donations.DonationMap.Donations,
                  [now](const auto& donation) { return donation.second.ExpirationTime < now; });
  }
  // Who flies west comes back to the last week, which doesn't begin anew. Further back, a clock was wrong.
  if (week > donations.Week || week < donations.Week - 1) {
    donations.GiftWeeklyInfo = {};
    donations.Week = week;
  }
  // As his own clock will show it.
  donations.GiftWeeklyInfo.NextRequestTime = ((donations.Week + 1) * 7 - 4) * MS_PER_DAY;
  return donations;
}

}  // namespace Backend
