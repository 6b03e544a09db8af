// Holds the live events of the coming week, which the start-up fetches, and EventRenewal each day, and tells when some begin or
// end. Features follow those of their kind by live_events.h. There once, and in every scene.
#pragma once
#include <functional>

#include "core/singleton/component_singleton.h"
#include "engine/core/event.h"
#include "net/services/live_events.h"
#include "session/time/network_timer.h"

namespace Zal {

using Engine::Ptr;

struct TourEvent;

// There before the manager is, so that nobody has to wait for it.
struct LiveEventNews {
  // With those that have begun or ended in a frame, or with all when they have been fetched. It is known by then which
  // ones run.
  Engine::Event<const std::vector<Ptr<Orvex::GlimraEvent>>&> Changed;
};

class GlimraEventManager : public ComponentSingleton<GlimraEventManager> {
 public:
  using GlimraEvent = Orvex::GlimraEvent;
  using Events = std::vector<Ptr<GlimraEvent>>;

  // Replaces all events by those that run now or begin within seven days, and ends with the ones that run. Those who
  // ask while a fetch is under way share it. Without an answer there are no events; the task doesn't fail.
  Engine::Task<Events> StartFetchEvents();
  // The same with events that somebody has fetched already.
  void TakeOver(Events events);
  // When all were replaced last, by the server's time; 0 when they never were.
  int64_t TimeOfFetch() const { return _timeOfFetch; }

  // In the server's order.
  Events GetActiveEvents() const { return EventsOf(_activeEvents); }
  Events GetFutureEvents() const { return EventsOf(_futureEvents); }
  // Also one that is over; none when there is no such event.
  Ptr<GlimraEvent> GetEvent(const std::string& trackingId) const;
  // The season of tours in which a tour of the last seven days began, or none. Asks the server.
  Engine::Task<Ptr<TourEvent>> GetPastBattleEvent(std::string trackingId) const;

  // The one that ends last, or none. An event without an end is never the one.
  template <class T>
  Ptr<T> GetActiveEvent() const;
  template <class T>
  std::vector<Ptr<T>> GetActiveEvents() const {
    return Select<T>(_activeEvents);
  }
  template <class T>
  Ptr<T> GetEarliestFutureEventOfType() const;

  // Where events come from; tests put in their own.
  using Source = std::function<Engine::Task<Events>(Orvex::DateTime utcFrom, Orvex::DateTime utcTo)>;
  Source FetchFrom;

 private:
  // Runs out when the event begins, or ends.
  struct TimedEvent {
    Ptr<GlimraEvent> Event;
    NetworkTimer Timer;
  };
  using TimedEvents = std::vector<TimedEvent>;

  void OnCreated() override;
  void OnFrame() override;

  static Engine::Task<Events> Fetch(Engine::Ref<GlimraEventManager> self);
  static Engine::Task<Ptr<TourEvent>> FindPastTour(Source source, std::string trackingId);
  void Sort(Events events);
  void Tell(const Events& changed) const { GetWorld().Get<LiveEventNews>().Changed.Raise(changed); }
  static TimedEvent UntilEnd(const Ptr<GlimraEvent>& event);
  static Events EventsOf(const TimedEvents& timed);
  static Events TakeDone(TimedEvents& timed);

  template <class T>
  static std::vector<Ptr<T>> Select(const TimedEvents& timed) {
    std::vector<Ptr<T>> selected;
    for (const TimedEvent& each : timed) {
      if (const auto event = each.Event.As<T>()) selected.push_back(event);
    }
    return selected;
  }

  Events _allEvents;
  int64_t _timeOfFetch = 0;
  TimedEvents _futureEvents, _activeEvents;
  std::optional<Engine::Task<Events>> _fetch;
};

template <class T>
Ptr<T> GlimraEventManager::GetActiveEvent() const {
  Ptr<T> longest;
  Orvex::TimeSpan most;
  for (const Ptr<T>& event : GetActiveEvents<T>()) {
    const std::optional<Orvex::TimeSpan> left = event->Actual.EndIn();
    if (!left || (longest && left->Ticks / 10'000 <= most.Ticks / 10'000)) continue;
    longest = event;
    most = *left;
  }
  return longest;
}

template <class T>
Ptr<T> GlimraEventManager::GetEarliestFutureEventOfType() const {
  Ptr<T> earliest;
  for (const Ptr<T>& event : Select<T>(_futureEvents)) {
    if (!earliest || event->Actual.UtcBeginAt < earliest->Actual.UtcBeginAt) earliest = event;
  }
  return earliest;
}

}  // namespace Zal
