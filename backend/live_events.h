// The live events that the server schedules: each comes again and again, as assets/live_events.json says.
//
//   for (const OrvexNet::ScheduledEvent& event : LiveEventSchedule(world.Data.Package()).During(now, now + 1))
#pragma once
#include <vector>

#include "backend/world.h"
#include "base/json/json_value.h"
#include "base/liveops/glimra_event.h"
#include "base/values/time.h"
#include "engine/files/folder.h"
#include "net/services/live_events.h"

namespace Zal {

struct CreatureCostReductionEvent;
struct IMapObjectFeature;

}  // namespace Zal

namespace Backend {

class LiveEventSchedule {
 public:
  // Throws FormatError for a file that isn't a schedule.
  explicit LiveEventSchedule(const Engine::Folder& package);

  // Those that touch the time from one moment to another, which is excluded. Times are milliseconds since 1970. An
  // event has another id each time it comes.
  std::vector<OrvexNet::ScheduledEvent> During(int64_t from, int64_t to) const;

 private:
  struct Repeating {
    OrvexNet::ScheduledEvent Event;  // as it came for the first time
    int64_t Period = 0;              // in milliseconds
    std::string NumberedBy;          // the field of its data that counts its times; empty for none
  };

  static Repeating Read(const Orvex::JsonValue& entry);

  std::vector<Repeating> _events;
};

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
// The one of this tracking id, if it runs at the moment; otherwise none.
template <class T>
Engine::Ptr<T> FindRunningEvent(World& world, const std::string& trackingId) {
  const int64_t now = world.Clock.Time();
  for (const auto& event : EventsDuring<T>(world, now, now + 1)) {
    if (event->TrackingId == trackingId) return event;
  }
  return nullptr;
}

// What live events take off the prices of creatures at the moment, or none.
Engine::Ptr<Zal::CreatureCostReductionEvent> RunningCostReduction(World& world);

// What the objects do that an event puts on the map which runs, or ended within a while; there are no records of it.
// Nothing for any other event.
std::vector<Engine::Ptr<Zal::IMapObjectFeature>> RunningMapFeatures(World& world, const std::string& eventId,
                                                                    Orvex::TimeSpan ended = {});

}  // namespace Backend
