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

void PartnerTypeData::Describe(Fields& fields) { fields("pt", PartnerType); }

}  // namespace Zal
