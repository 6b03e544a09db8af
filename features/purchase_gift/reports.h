// What analytics learns of gifts for purchases.
#pragma once
#include "analytics/hub/analytics_utilities.h"
#include "features/purchase_gift/purchase_gifts.h"

namespace Zal {

const char* ReportedName(const FtciGiftModel& gift);
void ReportGift(AnalyticsUtilities::EventEntry event, const FtciGiftModel& gift);

}  // namespace Zal
