#include "features/live_events/event_renewal.h"

#include "features/live_events/glimra_event_manager.h"
#include "session/time/time_util.h"

namespace Zal {

Engine::Routine EventRenewal::Renew() {
  constexpr double DAY = 86'400, MINUTE = 60;
  double wait = DAY;
  while (true) {
    co_await Engine::UnscaledSeconds(wait);
    if (!GlimraEventManager::IsValid()) continue;
    // A fetch that nobody answers would end all that runs: first it is seen whether anybody does.
    const Orvex::DateTime now = TimeUtil::GetCurrentTimeAsDateTimeOffest();
    const auto asked = GlimraEventManager::Instance().FetchFrom(now, now + Orvex::TimeSpan::FromDays(7));
    const auto events = co_await asked;
    wait = events.empty() ? MINUTE : DAY;
    if (events.empty() || !GlimraEventManager::IsValid()) continue;
    const auto fetched = GlimraEventManager::Instance().StartFetchEvents();
    co_await fetched;
  }
}

}  // namespace Zal
