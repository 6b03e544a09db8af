#include "features/live_events/glimra_event_extensions.h"

#include <tuple>

namespace Zal {

// Windows that begin together and have an end differ in their ends alone, so the clock needn't be read.
bool GlimraComparisonHelper::Earliest(const Orvex::GlimraEvent& a, const Orvex::GlimraEvent& b) {
  const auto key = [](const Orvex::GlimraEvent& event) {
    return std::tuple(-event.Actual.UtcBeginAt.Ticks(), event.Actual.Duration.Ticks);
  };
  return key(a) < key(b);
}

}  // namespace Zal
