/*
 * Ties coordinates, zones and partner types to their field keys, and tests whether a point lies
 * inside a zone.
 */
#include "data/records/map/location_zone.h"

namespace Zal {

void GeoCoordinate::Describe(Fields& fields) {
  fields("lat", Latitude);
  fields("lng", Longitude);
}

void LocationZone::Describe(Fields& fields) {
  fields("Name", Name);
  fields("ne", TopRight);
  fields("sw", BottomLeft);
}

bool LocationZone::Contains(float latitude, float longitude) const {
  const auto isBetween = [](float value, float low, float high) {
    // From 170 to -170 the second form applies: 175 and -175 are inside, 0 is not.
    return high > low ? value > low && value < high : value > low || value < high;
  };
  return isBetween(latitude, BottomLeft.Latitude, TopRight.Latitude) &&
         isBetween(longitude, BottomLeft.Longitude, TopRight.Longitude);
}

void PartnerTypeData::Describe(Fields& fields) { fields("pt", PartnerType); }

}  // namespace Zal
