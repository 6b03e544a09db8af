/*
 * Turns two texts into a place, or into nothing when either is too long, no number or out of
 * range.
 */
#include "backend/framework/coordinates.h"

#include <cmath>

#include "base/values/numbers.h"

namespace Backend {

std::optional<Zal::OrvLatLng> ParsePlace(const std::string& latitude, const std::string& longitude) {
  constexpr size_t LONGEST = 40;
  // Checked before parsing, so that no long text is ever read. Latitude "90" passes, "90.5"
  // doesn't.
  if (latitude.size() > LONGEST || longitude.size() > LONGEST) return std::nullopt;
  const auto lat = Orvex::ParseReal(latitude), lng = Orvex::ParseReal(longitude);
  // What is no number isn't below anything.
  if (!lat || !lng || !(std::abs(*lat) <= 90) || !(std::abs(*lng) <= 180)) return std::nullopt;
  return Zal::OrvLatLng{*lat, *lng};
}

}  // namespace Backend
