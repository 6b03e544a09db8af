#include "features/live_events/map/point_of_interest_event.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

void IPointOfInterestEvent::Describe(Fields& fields) {
  fields("r", CanShowOutOfRange);
  fields("po", PrefabOutOfRange);
  fields("ccwl", CountryCodeWhiteList);
}

void PointOfInterestEvent::Describe(Fields& fields) {
  fields("poic", Configuration);
  IPointOfInterestEvent::Describe(fields);
}

void PointOfInterestEventV2::Describe(Fields& fields) {
  fields("poic", Configuration);
  IPointOfInterestEvent::Describe(fields);
}

bool IPointOfInterestEvent::IsValid() const {
  const std::string prefix = std::string(Kind()) + " \"" + TemporalName + "(" + TrackingId + ")\"";
  if (const auto configuration = GetConfiguration()) return configuration->IsValid(prefix);
  LogWrapper::LogError(prefix + " doesn't contain a MapObjectConfig.");
  return false;
}

std::string PointOfInterestEvent::Validate() const {
  if (!Configuration.IsEmpty()) return "";
  const std::string problem =
      "Point of Interest is missing it's configuration, glimra asset name:\"" + Name + "\"";
  LogWrapper::LogError(problem);
  return problem;
}

}  // namespace Zal
