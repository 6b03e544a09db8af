// Areas and kinds of places on the map.
#pragma once
#include "data/records/record.h"

namespace Zal {

// In degrees.
struct GeoCoordinate : Record {
  float Latitude = 0;
  float Longitude = 0;

  void Describe(Fields& fields) override;
};

// A named rectangle between its north-east and its south-west corner.
struct LocationZone : Record {
  std::string Name;
  GeoCoordinate TopRight;
  GeoCoordinate BottomLeft;

  // Borders don't belong to it. A zone whose corners are swapped reaches around the earth.
  bool Contains(float latitude, float longitude) const;

  void Describe(Fields& fields) override;
};

// Places of a partner are known by their type.
struct PartnerTypeData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_PARTNER_TYPES";

  std::string PartnerType;

  void Describe(Fields& fields) override;
};
using PartnerTypeDataWrapper = AuthoredObjectWrapper<PartnerTypeData>;

}  // namespace Zal
