// The live events that have ended within a year. What a player won there, and hasn't collected, is paid when he comes again.
#pragma once
#include "backend/framework/live_events.h"
#include "base/values/units_of_time.h"

namespace Backend {

template <class T>
std::vector<Engine::Ptr<T>> PastEvents(World& world) {
  constexpr int64_t YEAR = 365 * Orvex::MS_PER_DAY;
  const int64_t now = world.Clock.Time();
  auto events = EventsDuring<T>(world, now - YEAR, now);
  std::erase_if(events,
                [now](const auto& event) { return event->Actual.UtcEndAt.ToUnixMilliseconds() > now; });
  return events;
}

}  // namespace Backend
