#include "map/habitats/polygon_continent_provider.h"

#include <vector>

namespace Zal {

namespace {

struct Outline {
  Zal::Continent Continent;
  std::vector<Engine::Vector2> Corners;  // latitude and longitude
};

// Where two of them overlap, the first one counts.
const std::vector<Outline>& Outlines() {
  static const std::vector<Outline> OUTLINES = {
      {Continent::NorthAmerica,
       {{90, -180},
        {90, -10},
        {78.13f, -10},
        {57.5f, -37.5f},
        {15, -30},
        {15, -75},
        {1.25f, -82.5f},
        {1.25f, -105},
        {51, -180}}},
      {Continent::Europe,
       {{90, -10},
        {90, 77.5f},
        {42.5f, 48.8f},
        {42.5f, 30},
        {40.79f, 28.81f},
        {41, 29},
        {40.55f, 27.31f},
        {40.4f, 26.75f},
        {40.05f, 26.36f},
        {39.17f, 25.19f},
        {35.46f, 27.91f},
        {33, 27.5f},
        {38, 10},
        {35.42f, -10},
        {28.25f, -13},
        {15, -30},
        {57.5f, -37.5f},
        {78.13f, -10}}},
      {Continent::SouthAmerica,
       {{1.25f, -105}, {1.25f, -82.5f}, {15, -75}, {15, -30}, {-60, -30}, {-60, -105}}},
      {Continent::Asia,
       {{90, 77.5f},      {42.5f, 48.8f},   {42.5f, 30},      {40.79f, 28.81f}, {41, 29},
        {40.55f, 27.31f}, {40.4f, 26.75f},  {40.05f, 26.36f}, {39.17f, 25.19f}, {35.46f, 27.91f},
        {33, 27.5f},      {31.74f, 34.58f}, {29.54f, 34.92f}, {27.78f, 34.46f}, {11.3f, 44.3f},
        {12.5f, 52},      {-60, 75},        {-60, 110},       {-31.88f, 110},   {-11.88f, 110},
        {-10.27f, 140},   {33.13f, 140},    {51, 166.6f},     {60, 180},        {90, 180}}},
      {Continent::Africa,
       {{15, -30},
        {28.25f, -13},
        {35.42f, -10},
        {38, 10},
        {33, 27.5f},
        {31.74f, 34.58f},
        {29.54f, 34.92f},
        {27.78f, 34.46f},
        {11.3f, 44.3f},
        {12.5f, 52},
        {-60, 75},
        {-60, -30}}},
      {Continent::Oceania,
       {{-11.88f, 110}, {-10.27f, 140}, {-10, 145}, {-30, 161.25f}, {-52.5f, 142.5f}, {-31.88f, 110}}},
      {Continent::Antarctica, {{-60, -180}, {-60, 180}, {-90, 180}, {-90, -180}}}};
  return OUTLINES;
}

}  // namespace

Continent PolygonContinentProvider::GetContinent(float latitude, float longitude) {
  for (const auto& [continent, corners] : Outlines()) {
    if (IsPointInsidePolygon({latitude, longitude}, corners)) return continent;
  }
  return Continent::Unknow;
}

// Counts the edges on one side of the point: an odd number means that it lies inside.
bool PolygonContinentProvider::IsPointInsidePolygon(Engine::Vector2 point,
                                                    std::span<const Engine::Vector2> polygon) {
  bool isInside = false;
  for (size_t i = 0; i < polygon.size(); i++) {
    const Engine::Vector2 from = polygon[i], to = polygon[i == 0 ? polygon.size() - 1 : i - 1];
    const bool spansPoint = (from.Y <= point.Y && point.Y < to.Y) || (to.Y <= point.Y && point.Y < from.Y);
    if (spansPoint && point.X < from.X + (point.Y - from.Y) * (to.X - from.X) / (to.Y - from.Y)) {
      isInside = !isInside;
    }
  }
  return isInside;
}

}  // namespace Zal
