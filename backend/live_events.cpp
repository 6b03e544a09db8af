/*
 * Works out from a schedule file when live events run, and makes them into the event objects that
 * clients use. LiveEventSchedule keeps each entry as it came for the first time, and During moves
 * copies of it along by whole periods. LiveEventsDuring turns those of a wanted class into objects
 * that go by the server's clock. The schedule is read from the package anew at each question, so
 * nothing is shared between calls.
 */
#include "backend/live_events.h"

#include "backend/world.h"
#include "base/liveops/glimra_types.h"
#include "base/liveops/serialization_parser.h"
#include "data/records/events/creature_events.h"
#include "engine/core/error.h"
#include "features/live_events/map/point_of_interest_event.h"
#include "net/protocol/session_json.h"

namespace Backend {

using Orvex::JsonValue;
using OrvexNet::ScheduledEvent;

namespace {

constexpr int64_t HOUR = 3'600'000;

// Throws both for a missing field and for one of another type. The reference points into the entry
// and lasts no longer than it does.
template <class T>
const T& Member(const JsonValue& entry, const char* name) {
  const JsonValue* const member = entry.Find(name);
  const T* const value = member ? member->As<T>() : nullptr;
  if (!value) throw Engine::FormatError(std::string("A live event lacks \"") + name + "\".");
  return *value;
}

// Holds only a reference to the clock, so events that carry it must not outlive the world.
struct ServerTime : Orvex::IGlimraTimeProvider {
  explicit ServerTime(const Clock& clock) : Time(clock) {}
  Orvex::DateTime GetCurrentTime() const override { return Time.Now(); }
  const Clock& Time;
};

}  // namespace

LiveEventSchedule::LiveEventSchedule(const Engine::Folder& package) {
  const JsonValue json = JsonValue::Parse(package.Read("live_events.json"));
  const auto* const entries = json.As<JsonValue::Array>();
  if (!entries) throw Engine::FormatError("The schedule of live events is no list.");
  // One bad entry throws, and then there is no schedule at all.
  for (const JsonValue& entry : *entries) _events.push_back(Read(entry));
}

auto LiveEventSchedule::Read(const JsonValue& entry) -> Repeating {
  const auto first = Orvex::DateTime::Parse(Member<std::string>(entry, "first"));
  Repeating repeating;
  repeating.Period = Member<int64_t>(entry, "everyHours") * HOUR;
  // During divides by the period and steps forward by it, so it has to be above zero.
  if (!first || repeating.Period <= 0) throw Engine::FormatError("A live event has no time.");
  if (entry.Find("numberedBy")) repeating.NumberedBy = Member<std::string>(entry, "numberedBy");
  ScheduledEvent& event = repeating.Event;
  event.TrackingId = Member<std::string>(entry, "id");
  event.Name = event.TemporalName = Member<std::string>(entry, "name");
  event.Type = Member<std::string>(entry, "type");
  event.Start = first->ToUnixMilliseconds();
  event.End = event.Start + Member<int64_t>(entry, "lastsHours") * HOUR;
  event.Data = *OrvexNet::FromJson(Member<JsonValue::Object>(entry, "data")).ToMap();
  return repeating;
}

// Ordered by the entries of the file, and by time only within each entry.
std::vector<ScheduledEvent> LiveEventSchedule::During(int64_t from, int64_t to) const {
  std::vector<ScheduledEvent> events;
  for (const auto& [first, period, numberedBy] : _events) {
    // The first time that isn't over by then.
    const int64_t over = from - first.End;
    // In hours, for an event from 0 to 48 that comes every 168: from 200 gives over = 152 and i =
    // 1, the time from 168 to 216. From 48 also gives 1, as an event is over at its very end. A
    // negative over needs its own case, because division rounds towards zero and the + 1 would
    // skip the first time.
    for (int64_t i = over < 0 ? 0 : over / period + 1; first.Start + i * period < to; i++) {
      ScheduledEvent event = first;
      // The id counts from 0 and the field in the data from 1: the first time is "_0" and has the
      // number 1.
      event.TrackingId += "_" + std::to_string(i);
      event.Start += i * period;
      event.End += i * period;
      if (!numberedBy.empty()) event.Data[numberedBy] = i + 1;
      events.push_back(event);
    }
  }
  return events;
}

LiveEvents LiveEventsDuring(World& world, int64_t from, int64_t to,
                            bool (*isWanted)(const Engine::Ptr<Orvex::GlimraEvent>&)) {
  const auto time = Engine::New<ServerTime>(world.Clock);
  LiveEvents events;
  for (const ScheduledEvent& scheduled : LiveEventSchedule(world.Data.Package()).During(from, to)) {
    const auto type = Orvex::Guid::Parse(scheduled.Type);
    const auto make = type ? Orvex::GlimraTypes::Find(*type) : nullptr;
    // Makes an empty event only to see its class, so the data of unwanted ones needn't be read.
    if (!make || !isWanted(make())) continue;
    const JsonValue data = OrvexNet::ToJson(Engine::New<OrvexNet::GameServerMap>(scheduled.Data));
    const auto event = Orvex::GlimraHelper::CreateEvent(*type, scheduled.Name, data);
    if (!event) continue;
    event->SetTrackingInfo(scheduled);
    event->SetTimeTables(scheduled, time);
    events.push_back(event);
  }
  return events;
}

// The end is excluded, so now to now + 1 is just the present millisecond.
Engine::Ptr<Zal::CreatureCostReductionEvent> RunningCostReduction(World& world) {
  const int64_t now = world.Clock.Time();
  return Zal::CreatureCostReductionEvent::Choose(
      EventsDuring<Zal::CreatureCostReductionEvent>(world, now, now + 1));
}

// To look back by "ended" finds an event that was over less than that long ago; with zero, only
// one that runs.
std::vector<Engine::Ptr<Zal::IMapObjectFeature>> RunningMapFeatures(World& world, const std::string& eventId,
                                                                    Orvex::TimeSpan ended) {
  const int64_t now = world.Clock.Time(), from = (world.Clock.Now() - ended).ToUnixMilliseconds();
  for (const ScheduledEvent& event : LiveEventSchedule(world.Data.Package()).During(from, now + 1)) {
    // The id includes the number of the time, so an earlier or later return of the same event
    // doesn't match.
    if (event.TrackingId != eventId) continue;
    const auto objects = Engine::New<Zal::PointOfInterestEventV2>();
    const JsonValue data = OrvexNet::ToJson(Engine::New<OrvexNet::GameServerMap>(event.Data));
    Orvex::SerializationParser::FromJsonOverwrite(data, *objects);
    // The type of the event isn't compared; what decides is whether its data gives a
    // configuration.
    if (objects->GetConfiguration()) return objects->GetConfiguration()->GetFeatureList();
  }
  return {};
}

}  // namespace Backend
