// The live events that run, as the classes that clients have of them. When they run is in live_event_schedule.h.
#pragma once
#include <vector>

#include "backend/framework/world.h"
#include "base/liveops/glimra_event.h"
#include "base/values/time.h"

namespace Zal {

struct CreatureCostReductionEvent;
struct IMapObjectFeature;

}  // namespace Zal

namespace Backend {

// Those of a class that touch the time, as clients make them. They go by the server's clock, and are for the present
// command only.
using LiveEvents = std::vector<Engine::Ptr<Orvex::GlimraEvent>>;
LiveEvents LiveEventsDuring(World& world, int64_t from, int64_t to,
                            bool (*isWanted)(const Engine::Ptr<Orvex::GlimraEvent>&));
template <class T>
std::vector<Engine::Ptr<T>> EventsDuring(World& world, int64_t from, int64_t to) {
  std::vector<Engine::Ptr<T>> events;
  for (const auto& event :
       LiveEventsDuring(world, from, to, [](const auto& made) { return bool(made.template As<T>()); })) {
    events.push_back(event.template As<T>());
  }
  return events;
}
// Those that run at the moment.
template <class T>
std::vector<Engine::Ptr<T>> EventsNow(World& world) {
  const int64_t now = world.Clock.Time();
  return EventsDuring<T>(world, now, now + 1);
}
// A scheduled one as clients make it; none for a class that nobody knows.
Engine::Ptr<Orvex::GlimraEvent> MakeEvent(World& world, const OrvexNet::ScheduledEvent& scheduled);

// A deed: a client asks for the events that touch a time. Who has some for this player alone adds them.
struct LiveEventsAsked {
  int64_t From = 0, To = 0;
  std::vector<OrvexNet::ScheduledEvent>& Events;
};

// The one of this tracking id, if it runs at the moment; otherwise none.
template <class T>
Engine::Ptr<T> FindRunningEvent(World& world, const std::string& trackingId) {
  for (const auto& event : EventsNow<T>(world)) {
    if (event->TrackingId == trackingId) return event;
  }
  return nullptr;
}

// What live events take off the prices of creatures at the moment, or none.
Engine::Ptr<Zal::CreatureCostReductionEvent> RunningCostReduction(World& world);

// What an object of the map does, together with the further ones that it puts beside it. Those belong to its event or to none.
struct MapFeatures {
  explicit MapFeatures(const Zal::IMapObjectConfig& object);
  std::vector<Engine::Ptr<Zal::IMapObjectFeature>> OfEvent, OfNone;
};

// What the objects do that an event puts on the map which runs, or ended within a while; there are no records of it.
// Nothing for any other event.
std::vector<Engine::Ptr<Zal::IMapObjectFeature>> RunningMapFeatures(World& world, const std::string& eventId,
                                                                    Orvex::TimeSpan ended = {});

}  // namespace Backend
