#include "features/live_events/event_renewal.h"

#include <cstdlib>

#include "features/live_events/glimra_event_manager.h"
#include "session/time/time_util.h"

namespace Zal {

Engine::Routine EventRenewal::Renew() {
  constexpr int64_t DAY = 86'400'000;
  constexpr double MINUTE = 60;
  int64_t renewed = NetworkTimer::GetServerTime();
  while (true) {
    co_await Engine::UnscaledSeconds(MINUTE);
    // The server's time goes on while the device sleeps.
    const bool isDue = std::abs(NetworkTimer::GetServerTime() - renewed) >= DAY;
    if (!isDue || !GlimraEventManager::IsValid()) continue;
    // Without an answer, what runs goes on.
    const Orvex::DateTime now = TimeUtil::GetCurrentTimeAsDateTimeOffest();
    const auto asked = GlimraEventManager::Instance().FetchFrom(now, now + Orvex::TimeSpan::FromDays(7));
    auto events = co_await asked;
    if (events.empty() || !GlimraEventManager::IsValid()) continue;
    renewed = NetworkTimer::GetServerTime();
    GlimraEventManager::Instance().TakeOver(std::move(events));
  }
}

}  // namespace Zal
