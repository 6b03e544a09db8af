// What reports say of the live event to which they belong. What a report says already stays.
//
//   AddLiveEvent(report, season.TrackingId);
#pragma once
#include "analytics/hub/properties.h"
#include "base/liveops/glimra_event.h"

namespace Zal {

// Of one that doesn't run, only the id is known: the rest is "na", and 0 for times in seconds.
void AddLiveEvent(Properties& report, const std::string& trackingId);
void AddLiveEvent(Properties& report, const Orvex::GlimraEvent& event);

// How long the event still runs, and how long it does from its beginning to its end, in seconds; -1 for one that doesn't run,
// or never ends.
struct LiveEventTime {
  int32_t Left = -1;
  int32_t Whole = -1;
};
LiveEventTime TimeOfLiveEvent(const std::string& trackingId);

// "2030-12-24 18:00:00"
inline std::string TrackedTime(const Orvex::DateTime& time) { return time.ToText("yyyy-MM-dd HH:mm:ss"); }

}  // namespace Zal
