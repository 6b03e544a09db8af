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

// The server has counted one, for what the player waits for. Otherwise it failed, and nothing else is said.
using UpdateAdLimitResponseHandler = Handler<const std::string&, const std::string&, int64_t, bool>;
inline constinit Event<UpdateAdLimitResponseHandler> UpdateAdLimitResponseEvent;
inline void FireUpdateAdLimitResponseEvent(const std::string& placementName, const std::string& placementKey,
                                           int64_t currentLimitAmount, bool success) {
  UpdateAdLimitResponseEvent.Raise(placementName, placementKey, currentLimitAmount, success);
}

}  // namespace Zal::EventDelegate
