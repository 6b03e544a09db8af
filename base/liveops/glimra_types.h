// The classes of live events by the identifiers under which the backend names them. A constant beside a class makes it known as
// soon as the program runs, to the game and to its backend alike:
//
//   const GlimraType<TournamentEvent> TOURNAMENT("5BAA8FD9-A230-4DD6-9EBB-8474F91EABBC");
#pragma once
#include "base/json/json_value.h"
#include "base/liveops/glimra_event.h"
#include "base/support/guid.h"

namespace Orvex {

struct ScheduledEvent : ScheduleTimes, ScheduleTracking {
  std::string Name;
  Guid Type;
  JsonValue Data;  // the event's fields
};

struct GlimraTypes {
  // Throws InvalidOperation when another class has the identifier already, FormatError when it is none.
  template <class T>
  static void Add(std::string_view guid) {
    Add(guid, typeid(T), []() -> Engine::Ptr<GlimraEvent> { return Engine::New<T>(); });
  }
  using Maker = Engine::Ptr<GlimraEvent> (*)();
  static void Add(std::string_view guid, const std::type_info& type, Maker make);
  // None when no class has this identifier.
  static Maker Find(const Guid& guid);
};

template <class T>
struct GlimraType {
  explicit GlimraType(std::string_view guid) { GlimraTypes::Add<T>(guid); }
};

struct GlimraHelper {
  // The finished event. None, and a line in the log, when this client doesn't know its class or can't read
  // its data.
  static Engine::Ptr<GlimraEvent> FromScheduledEvent(const ScheduledEvent& scheduled,
                                                     const Engine::Ptr<IGlimraTimeProvider>& timeProvider);
  // The same without times and tracking.
  static Engine::Ptr<GlimraEvent> CreateEvent(const Guid& type, const std::string& name,
                                              const JsonValue& data);
};

}  // namespace Orvex
