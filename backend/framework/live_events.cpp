#include "backend/framework/live_events.h"

#include <algorithm>

#include "backend/framework/world.h"
#include "base/liveops/glimra_types.h"
#include "commands/live_events/point_of_interest_event.h"
#include "data/records/events/creature_events.h"
#include "net/protocol/session_json.h"

namespace Backend {

using Orvex::JsonValue;
using OrvexNet::ScheduledEvent;

namespace {

struct ServerTime : Orvex::IGlimraTimeProvider {
  explicit ServerTime(const Clock& clock) : Time(clock) {}
  Orvex::DateTime GetCurrentTime() const override { return Time.Now(); }
  const Clock& Time;
};

}  // namespace

MapFeatures::MapFeatures(const Zal::IMapObjectConfig& object) : OfEvent(object.GetFeatureList()) {
  for (const auto& feature : object.GetFeatureList()) {
    const auto spawner = feature.As<Zal::IMapObjectSpawnerFeature>();
    if (!spawner) continue;
    auto& features = spawner->GetLinkToEvent() ? OfEvent : OfNone;
    for (const auto& further : {spawner->GetDefaultConfigs(), spawner->GetVIPConfigs()}) {
      if (further) std::ranges::copy(further->GetFeatureList(), std::back_inserter(features));
    }
  }
}

Engine::Ptr<Orvex::GlimraEvent> MakeEvent(World& world, const ScheduledEvent& scheduled) {
  const auto type = Orvex::Guid::Parse(scheduled.Type);
  if (!type) return nullptr;
  const JsonValue data = OrvexNet::ToJson(Engine::New<OrvexNet::GameServerMap>(scheduled.Data));
  const auto event = Orvex::GlimraHelper::CreateEvent(*type, scheduled.Name, data);
  if (!event) return nullptr;
  event->SetTrackingInfo(scheduled);
  event->SetTimeTables(scheduled, Engine::New<ServerTime>(world.Clock));
  return event;
}

LiveEvents LiveEventsDuring(World& world, int64_t from, int64_t to,
                            bool (*isWanted)(const Engine::Ptr<Orvex::GlimraEvent>&)) {
  LiveEvents events;
  for (const ScheduledEvent& scheduled : world.Data.Schedule().During(from, to)) {
    const auto type = Orvex::Guid::Parse(scheduled.Type);
    const auto make = type ? Orvex::GlimraTypes::Find(*type) : nullptr;
    if (!make || !isWanted(make())) continue;
    if (const auto event = MakeEvent(world, scheduled)) events.push_back(event);
  }
  return events;
}

Engine::Ptr<Zal::CreatureCostReductionEvent> RunningCostReduction(World& world) {
  return Zal::CreatureCostReductionEvent::Choose(EventsNow<Zal::CreatureCostReductionEvent>(world));
}

std::vector<Engine::Ptr<Zal::IMapObjectFeature>> RunningMapFeatures(World& world, const std::string& eventId,
                                                                    Orvex::TimeSpan ended) {
  const int64_t now = world.Clock.Time(), from = (world.Clock.Now() - ended).ToUnixMilliseconds();
  for (const ScheduledEvent& scheduled : world.Data.Schedule().During(from, now + 1)) {
    if (scheduled.TrackingId != eventId) continue;
    const auto event = MakeEvent(world, scheduled).As<Zal::IPointOfInterestEvent>();
    if (event && event->GetConfiguration()) return MapFeatures(*event->GetConfiguration()).OfEvent;
  }
  return {};
}

}  // namespace Backend
