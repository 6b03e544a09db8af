// Tells on which continent a place lies, by coarse outlines.
#pragma once
#include <span>

#include "data/records/map/continent.h"
#include "engine/math/vector.h"

namespace Zal {

struct PolygonContinentProvider {
  // Degrees. Unknow outside of all outlines: at sea, but also on islands such as New Zealand.
  static Continent GetContinent(float latitude, float longitude);
  // X is the latitude, and Y the longitude.
  static bool IsPointInsidePolygon(Engine::Vector2 point, std::span<const Engine::Vector2> polygon);
};

}  // namespace Zal
