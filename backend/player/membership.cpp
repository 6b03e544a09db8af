/*
 * Keeps the end of a membership and the subscription type in the player's status in step. Nothing
 * runs when a month is over: the status changes only when IsMember is next asked, so that question
 * can write.
 */
#include "backend/player/membership.h"

#include <algorithm>

#include "backend/framework/area.h"
#include "backend/player/status.h"
#include "base/values/units_of_time.h"
#include "data/records/store/store_item_data.h"

namespace Backend {

namespace {

constexpr int64_t MONTH = 30 * Orvex::MS_PER_DAY;

void Change(Status& status, Zal::SubscriptionType type) {
  status.LastSubscriptionType = std::exchange(status.CurrentSubscriptionType, int32_t(type));
}

}  // namespace

bool IsMember(Account& player) {
  Status& status = player.Get<Status>();
  const bool isOver =
      status.CurrentSubscriptionType != 0 && player.World.Clock.Time() >= player.Get<Membership>().End;
  if (isOver) Change(status, Zal::SubscriptionType::None);
  return status.CurrentSubscriptionType != 0;
}

void BeginMembership(Account& player) {
  Status& status = player.Get<Status>();
  int64_t& end = player.Get<Membership>().End;
  // With 10 days left, the new end is 40 days away; after a lapse, the month counts from now.
  end = std::max(end, player.World.Clock.Time()) + MONTH;
  Change(status, Zal::SubscriptionType::Regular);
  // True for the first purchase only; the next one sets it back.
  status.FirstTimeSubscription = ++status.NbTimesSubscribed == 1;
}

const Area MEMBERSHIPS([](Answers& answers) { answers.HasActiveSubscription = &IsMember; });

}  // namespace Backend
