#include "net/services/place_report.h"

#include "engine/fields/fields.h"

namespace OrvexNet::Geoloc {

const char* NameOf(BadPlaceReason reason) {
  constexpr const char* NAMES[] = {"Other", "NotPedestrianAccessible", "NotOpenToPublic",
                                   "PermanentlyClosed"};
  return NAMES[static_cast<size_t>(reason)];
}

void PlaceReportBody::Describe(Engine::Fields& fields) {
  fields("placeId", placeId);
  fields("reason", reason);
  fields("text", text);
  fields("objectType", objectType);
  fields("eventId", eventId);
  fields("latitude", latitude);
  fields("longitude", longitude);
  fields("distance", distance);
}

void PlaceUse::Describe(Engine::Fields& fields) {
  fields("placeId", placeId);
  fields("objectType", objectType);
  fields("isUsed", isUsed);
}

void PlaceUsesBody::Describe(Engine::Fields& fields) { fields("uses", uses); }

}  // namespace OrvexNet::Geoloc
