#include "features/live_events/event_renewal.h"

#include <cstdlib>

#include "base/values/units_of_time.h"
#include "features/live_events/glimra_event_manager.h"
#include "session/login/login_manager.h"
#include "session/time/time_util.h"

namespace Zal {

namespace {

bool IsLineThere() { return !LoginManager::IsValid() || LoginManager::Instance().IsOnline(); }

// The server's time goes on while the device sleeps.
bool IsDue() {
  if (!GlimraEventManager::IsValid() || !IsLineThere()) return false;
  const int64_t fetched = GlimraEventManager::Instance().TimeOfFetch();
  return fetched > 0 && std::abs(NetworkTimer::GetServerTime() - fetched) >= Orvex::MS_PER_DAY;
}

}  // namespace

Engine::Routine EventRenewal::Renew() {
  while (true) {
    co_await Engine::Until(&IsDue);
    const Orvex::DateTime now = TimeUtil::GetCurrentTimeAsDateTimeOffest();
    auto events = co_await GlimraEventManager::Instance().FetchFrom(now, now + Orvex::TimeSpan::FromDays(7));
    if (!events.empty() && GlimraEventManager::IsValid()) {
      GlimraEventManager::Instance().TakeOver(std::move(events));
    } else if (IsLineThere()) {
      // Without an answer, what runs goes on.
      co_await Engine::UnscaledSeconds(Orvex::SECONDS_PER_MINUTE);
    }
  }
}

}  // namespace Zal
