/*
 * Adds the accuracy of the device's last location fix to a report, either as two numbers or as
 * "na" twice.
 */
#include "analytics/hub/location_accuracy.h"

#include "engine/device/device.h"
#include "engine/scene/world.h"

namespace Zal {

void AddLocationAccuracy(Properties& report) {
  const auto& location = Engine::World::Current().Get<Engine::Device>().Location;
  const Engine::LocationFix& fix = location.LastFix();
  // While location runs, even 0 is reported. Otherwise both must be nonzero: 5 and 0 give "na" for
  // both.
  const bool isKnown = location.Status() == Engine::LocationStatus::Running ||
                       (fix.HorizontalAccuracy != 0 && fix.VerticalAccuracy != 0);
  const std::string unknown = NOT_AVAILABLE;
  report.Add("horizontal_accuracy", isKnown ? std::any(fix.HorizontalAccuracy) : std::any(unknown));
  report.Add("vertical_accuracy", isKnown ? std::any(fix.VerticalAccuracy) : std::any(unknown));
}

}  // namespace Zal
