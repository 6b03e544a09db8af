#include "analytics/live_events/live_event_facts.h"

#include "base/values/text.h"
#include "features/live_events/live_events.h"

namespace Zal {

namespace {

const std::string NONE = NOT_AVAILABLE;

Ptr<Orvex::GlimraEvent> FindRunning(const std::string& trackingId) {
  if (trackingId.empty()) return nullptr;
  for (const auto& event : LiveEvents<Orvex::GlimraEvent>::Running())
    if (event->TrackingId == trackingId) return event;
  return nullptr;
}

struct TrackingParts {
  std::string Campaign = NONE, Tracking = NONE, Event = NONE;
};

// "CAMPAIGN/TRACKING/EVENT"; one of another form is the tracking part as a whole.
TrackingParts PartsOf(const std::string& trackingId) {
  const auto parts = Orvex::Split(trackingId, '/');
  if (parts.size() >= 3) return {parts[0], parts[1], parts[2]};
  return {.Tracking = trackingId.empty() ? NONE : trackingId};
}

void Add(Properties& report, const Orvex::GlimraEvent* event, const std::string& trackingId) {
  const TrackingParts parts =
      event ? PartsOf(trackingId) : TrackingParts{.Tracking = trackingId.empty() ? NONE : trackingId};
  const auto add = [&](const char* name, std::any value) { report.Add(name, std::move(value)); };
  add("liveops_event_name", event ? event->Name : NONE);
  add("liveops_event_temporal", event && !event->TemporalName.empty() ? event->TemporalName : NONE);
  add("liveops_campaign_id", parts.Campaign);
  add("liveops_event_tracking_id", parts.Tracking);
  add("liveops_event_id", parts.Event);
  add("liveops_event_category", event ? "regular" : NONE);
  const int32_t revision = event ? int32_t(event->Revision) : -1;
  add("liveops_event_version", revision == -1 ? NONE : std::to_string(revision));
  const auto start = event ? event->Actual.UtcBeginAt : Orvex::DateTime();
  add("liveops_start_event_timestamp", event ? TrackedTime(start) : NONE);
  add("liveops_start_event_epoch", event ? start.ToUnixSeconds() : int64_t(0));
  const bool ends = event && event->Actual.EndIn();
  const auto end = ends ? event->Actual.UtcEndAt : Orvex::DateTime();
  add("liveops_end_event_timestamp", ends ? TrackedTime(end) : NONE);
  add("liveops_end_event_epoch", ends ? end.ToUnixSeconds() : int64_t(0));
}

}  // namespace

void AddLiveEvent(Properties& report, const std::string& trackingId) {
  Add(report, FindRunning(trackingId).Get(), trackingId);
}

void AddLiveEvent(Properties& report, const Orvex::GlimraEvent& event) {
  Add(report, &event, event.TrackingId);
}

LiveEventTime TimeOfLiveEvent(const std::string& trackingId) {
  const auto event = FindRunning(trackingId);
  const auto left = event ? event->Actual.EndIn() : std::nullopt;
  if (!left) return {};
  const auto seconds = int32_t(left->Ticks / Orvex::TimeSpan::TICKS_PER_SECOND);
  return {.Left = seconds,
          .Whole = seconds + int32_t(event->Actual.Elapsed().Ticks / Orvex::TimeSpan::TICKS_PER_SECOND)};
}

}  // namespace Zal
