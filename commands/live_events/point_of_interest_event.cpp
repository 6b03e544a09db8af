/*
 * Describes and checks live events that place objects on the map. Both kinds share the checks in
 * IsValid, which gets at the configuration through GetConfiguration and needn't know whether it is
 * linked or part of the event. Validate looks at the link alone and belongs to the linked kind.
 */
#include "commands/live_events/point_of_interest_event.h"

#include "base/liveops/glimra_types.h"
#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {

const Orvex::GlimraType<PointOfInterestEvent> BY_RECORD("76760B2E-EA06-4756-A642-9E9448E5AA20");
const Orvex::GlimraType<PointOfInterestEventV2> BY_FIELDS("B13E4DDB-CB37-4EDA-BA8C-70373A1B9F05");

}  // namespace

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
  // The same key as in PointOfInterestEvent, but here with the whole configuration in place of a
  // link.
  fields("poic", Configuration);
  IPointOfInterestEvent::Describe(fields);
}

bool IPointOfInterestEvent::IsValid() const {
  // Opens each message, such as PointOfInterestEvent "Park(7)" for the name Park and the tracking
  // id 7. The configuration gets it too, so that its errors name the event.
  const std::string prefix = std::string(Kind()) + " \"" + TemporalName + "(" + TrackingId + ")\"";
  if (const auto configuration = GetConfiguration()) return configuration->IsValid(prefix);
  LogWrapper::LogError(prefix + " doesn't contain a MapObjectConfig.");
  return false;
}

std::string PointOfInterestEvent::Validate() const {
  // An empty text means no problem. A link that is set passes, even if GetConfiguration finds
  // nothing behind it; that case is left to IsValid.
  if (!Configuration.IsEmpty()) return "";
  const std::string problem =
      "Point of Interest is missing it's configuration, glimra asset name:\"" + Name + "\"";
  LogWrapper::LogError(problem);
  return problem;
}

}  // namespace Zal
