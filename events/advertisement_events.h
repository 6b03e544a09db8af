// Advertisements that players watch for a reward.
#pragma once
#include "events/event.h"

namespace Zal::EventDelegate {

// --- One advertisement
using AdRequestedHandler = Handler<const std::string&, const std::string&, const std::string&>;
inline constinit Event<AdRequestedHandler> AdRequested;
inline void FireAdRequested(const std::string& context, const std::string& adPlatformId,
                            const std::string& type) {
  AdRequested.Raise(context, adPlatformId, type);
}

using AdCompletedHandler = Handler<bool>;
inline constinit Event<AdCompletedHandler> AdCompleted;
inline void FireAdCompleted(bool completed) { AdCompleted.Raise(completed); }

// --- The limits of the day, by placement
using DailyAdsLimitReachedHandler = Handler<const std::string&>;
inline constinit Event<DailyAdsLimitReachedHandler> DailyAdsLimitReached;
inline void FireDailyAdsLimitReached(const std::string& placementName) {
  DailyAdsLimitReached.Raise(placementName);
}

}  // namespace Zal::EventDelegate
