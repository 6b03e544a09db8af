// A point on earth.
#pragma once
#include <cmath>

namespace Zal {

struct OrvLatLng {
  double Lat = 0;  // degrees to the north
  double Lng = 0;  // degrees to the east

  // Exact; what is no number equals what is no number.
  bool operator==(const OrvLatLng& other) const {
    const auto same = [](double a, double b) { return a == b || (std::isnan(a) && std::isnan(b)); };
    return same(Lat, other.Lat) && same(Lng, other.Lng);
  }
};

}  // namespace Zal
