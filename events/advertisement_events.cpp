#include "events/advertisement_events.h"

namespace Zal::EventDelegate {

constinit Event<AdRequestedHandler> AdRequested;
constinit Event<AdCompletedHandler> AdCompleted;

constinit Event<DailyAdsLimitReachedHandler> DailyAdsLimitReached;
constinit Event<SetDailyAdsLimitsHandler> OnSetDailyAdsLimits;
constinit Event<UpdateAdLimitResponseHandler> UpdateAdLimitResponseEvent;

}  // namespace Zal::EventDelegate
