#include "features/live_events/event_renewal.h"

#include <cstdlib>

#include "base/values/units_of_time.h"
#include "features/live_events/glimra_event_manager.h"
#include "session/time/time_util.h"

namespace Zal {

Engine::Routine EventRenewal::Renew() {
  int64_t renewed = NetworkTimer::GetServerTime();
  while (true) {
    co_await Engine::UnscaledSeconds(Orvex::SECONDS_PER_MINUTE);
    // The server's time goes on while the device sleeps.
    const bool isDue = std::abs(NetworkTimer::GetServerTime() - renewed) >= Orvex::MS_PER_DAY;
    if (!isDue || !GlimraEventManager::IsValid()) continue;
    // Without an answer, what runs goes on.
    const Orvex::DateTime now = TimeUtil::GetCurrentTimeAsDateTimeOffest();
    auto events = co_await GlimraEventManager::Instance().FetchFrom(now, now + Orvex::TimeSpan::FromDays(7));
    if (events.empty() || !GlimraEventManager::IsValid()) continue;
    renewed = NetworkTimer::GetServerTime();
    GlimraEventManager::Instance().TakeOver(std::move(events));
  }
}

}  // namespace Zal
