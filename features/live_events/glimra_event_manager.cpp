#include "features/live_events/glimra_event_manager.h"

#include <algorithm>

#include "data/records/events/tour_events.h"
#include "events/store_events.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/time/time_util.h"

namespace Zal {

using Orvex::TimeSpan;

namespace {

const TimeSpan WEEK = TimeSpan::FromDays(7);

int64_t Milliseconds(std::optional<TimeSpan> time) { return time ? time->Ticks / 10'000 : 0; }

}  // namespace

void GlimraEventManager::OnCreated() {
  if (FetchFrom) return;
  FetchFrom = [](Orvex::DateTime utcFrom, Orvex::DateTime utcTo) {
    return OrvexNetWrapper::GetService<OrvexNet::ActiveEventFetcher>()->GetActiveEventsForDateRange(utcFrom,
                                                                                                    utcTo);
  };
}

auto GlimraEventManager::StartFetchEvents() -> Engine::Task<Events> {
  if (!_fetch || _fetch->IsDone()) _fetch = Fetch(this);
  return *_fetch;
}

auto GlimraEventManager::Fetch(Engine::Ref<GlimraEventManager> self) -> Engine::Task<Events> {
  const Orvex::DateTime now = TimeUtil::GetCurrentTimeAsDateTimeOffest();
  Events events = co_await self->FetchFrom(now, now + WEEK);
  if (!self) co_return Events();
  self->TakeOver(std::move(events));
  co_return self->GetActiveEvents();
}

void GlimraEventManager::TakeOver(Events events) {
  Events changed = GetActiveEvents();  // also the former ones, which may be gone
  changed.insert(changed.end(), events.begin(), events.end());
  _timeOfFetch = NetworkTimer::GetServerTime();
  Sort(std::move(events));
  Tell(changed);
}

void GlimraEventManager::Sort(Events events) {
  _allEvents = std::move(events);
  _futureEvents.clear();
  _activeEvents.clear();
  for (const Ptr<GlimraEvent>& event : _allEvents) {
    if (event->Actual.IsActive()) {
      _activeEvents.push_back(UntilEnd(event));
    } else if (const int64_t wait = Milliseconds(event->Actual.BeginIn()); wait > 0) {
      _futureEvents.push_back({event, NetworkTimer::CreateTimerEndIn(wait, TimeUnit::Millisecond)});
    }
  }
}

// An event without an end is over at once.
auto GlimraEventManager::UntilEnd(const Ptr<GlimraEvent>& event) -> TimedEvent {
  return {event, NetworkTimer::CreateTimerEndIn(Milliseconds(event->Actual.EndIn()), TimeUnit::Millisecond)};
}

void GlimraEventManager::OnFrame() {
  Events changed = TakeDone(_activeEvents);
  const Events started = TakeDone(_futureEvents);
  for (const Ptr<GlimraEvent>& event : started) _activeEvents.push_back(UntilEnd(event));
  // Where the first one counts, it is the server's first one, whenever it has begun.
  if (!started.empty())
    std::ranges::sort(_activeEvents, {}, [this](const TimedEvent& each) {
      return std::ranges::find(_allEvents, each.Event) - _allEvents.begin();
    });
  changed.insert(changed.end(), started.begin(), started.end());
  if (!changed.empty()) Tell(changed);
  if (!started.empty()) EventDelegate::FireSpecialOfferAddedToStore();
}

auto GlimraEventManager::TakeDone(TimedEvents& timed) -> Events {
  if (timed.empty()) return {};
  const int64_t now = NetworkTimer::GetServerTime();
  Events done;
  std::erase_if(timed, [&](const TimedEvent& each) {
    if (!each.Timer.IsDoneAt(now)) return false;
    done.push_back(each.Event);
    return true;
  });
  return done;
}

auto GlimraEventManager::EventsOf(const TimedEvents& timed) -> Events {
  Events events;
  for (const TimedEvent& each : timed) events.push_back(each.Event);
  return events;
}

Ptr<Orvex::GlimraEvent> GlimraEventManager::GetEvent(const std::string& trackingId) const {
  const auto event = std::ranges::find(_allEvents, trackingId, &GlimraEvent::TrackingId);
  return event == _allEvents.end() ? nullptr : *event;
}

Engine::Task<Ptr<TourEvent>> GlimraEventManager::GetPastBattleEvent(std::string trackingId) const {
  return FindPastTour(FetchFrom, std::move(trackingId));
}

Engine::Task<Ptr<TourEvent>> GlimraEventManager::FindPastTour(Source source, std::string trackingId) {
  const Orvex::DateTime now = TimeUtil::GetCurrentTimeAsDateTimeOffest();
  const Events events = co_await source(now - WEEK, now);
  const auto battle = std::ranges::find(events, trackingId, &GlimraEvent::TrackingId);
  if (battle == events.end()) co_return nullptr;
  Ptr<TourEvent> latest;
  for (const Ptr<GlimraEvent>& event : events) {
    const auto tour = event.As<TourEvent>();
    if (!tour || tour->Actual.UtcBeginAt > (*battle)->Actual.UtcBeginAt) continue;
    if (!latest || tour->Actual.UtcBeginAt > latest->Actual.UtcBeginAt) latest = tour;
  }
  co_return latest;
}

}  // namespace Zal
