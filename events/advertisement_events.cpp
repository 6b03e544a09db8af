#include "events/advertisement_events.h"

namespace Zal::EventDelegate {

constinit Event<AdRequestedHandler> AdRequested;
constinit Event<AdCompletedHandler> AdCompleted;

constinit Event<DailyAdsLimitReachedHandler> DailyAdsLimitReached;

}  // namespace Zal::EventDelegate
