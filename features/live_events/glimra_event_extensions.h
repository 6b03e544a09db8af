// How long live events still run, by the server's clock.
#pragma once
#include "features/live_events/glimra_event_manager.h"

namespace Zal {

struct GlimraEventExtensions {
  // In milliseconds; negative once the event is over.
  static int64_t GetRemainingTime(const Orvex::GlimraEvent& event) {
    return event.Actual.UtcEndAt.ToUnixMilliseconds() - NetworkTimer::GetServerTime();
  }
  static int64_t GetRemainingTimeInSec(const Orvex::GlimraEvent& event) {
    return GetRemainingTime(event) / 1000;
  }
  static bool HasEnded(const Orvex::GlimraEvent& event) { return GetRemainingTime(event) < 1; }
};

struct GlimraComparisonHelper {
  // Whether a stands before b: the later its beginning, the earlier; then the one that ends first, after those
  // without an end.
  static bool Earliest(const Orvex::GlimraEvent& a, const Orvex::GlimraEvent& b);
};

}  // namespace Zal
