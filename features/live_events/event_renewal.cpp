#include "features/live_events/event_renewal.h"

#include "features/live_events/glimra_event_manager.h"

namespace Zal {

Engine::Routine EventRenewal::Renew() {
  constexpr double DAY = 86'400, MINUTE = 60;
  double wait = DAY;
  while (true) {
    co_await Engine::UnscaledSeconds(wait);
    if (!GlimraEventManager::IsValid()) continue;
    const auto asked = GlimraEventManager::Instance().StartFetchEvents();
    const auto events = co_await asked;
    wait = events.empty() ? MINUTE : DAY;  // the server may have been out of reach
  }
}

}  // namespace Zal
