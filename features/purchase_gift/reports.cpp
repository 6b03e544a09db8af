#include "features/purchase_gift/reports.h"

#include <algorithm>

#include "base/values/text.h"

namespace Zal {

const char* ReportedName(const FtciGiftModel& gift) {
  return gift.IsFirstPurchaseGift ? "first_time_purchase" : "returning_purchase";
}

void ReportGift(AnalyticsUtilities::EventEntry event, const FtciGiftModel& gift) {
  const auto locked = std::ranges::find(gift.Rewards, GiftRewardState::Locked, &FtciGiftRewardModel::State);
  const int64_t cents = PurchaseGifts::Save().LastGiftPurchasePriceInUsCents;
  AnalyticsUtilities::LogEvent(
      event, {{"reward_track_id ", std::string(ReportedName(gift))},  // the reports are read with this space
              {"reward_track_progress", int32_t(locked - gift.Rewards.begin())},
              {"reward_track_max_nodes", int32_t(gift.Rewards.size())},
              {"usd_gross_price_amt",
               Orvex::Format("{0}.{1}", cents / 100, std::to_string(100 + cents % 100).substr(1))}});
}

}  // namespace Zal
