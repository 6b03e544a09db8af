#include "map/geo/geoloc_utils.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/geo/geo_cell.h"
#include "data/framework/running_game.h"

namespace Zal {

using Orvex::GeoCell;

namespace {

constexpr double KILOMETRES_PER_MILE = 1.609344;

OrvLatLng ToPlace(const GeoCell::Place& place) { return {place.Latitude, place.Longitude}; }

std::vector<uint64_t> IdsOf(const std::vector<GeoCell>& cells) {
  std::vector<uint64_t> ids(cells.size());
  std::ranges::transform(cells, ids.begin(), &GeoCell::Id);
  return ids;
}

}  // namespace

int32_t GeolocUtils::LongRangeCellLevel() { return RunningGame::Current().LongRangeCellLevel(); }

uint64_t GeolocUtils::PointId(double latitude, double longitude) {
  return GeoCell::At({latitude, longitude}).Id();
}

uint64_t GeolocUtils::ParentId(uint64_t cellId, int32_t level) { return GeoCell(cellId).Parent(level).Id(); }

int32_t GeolocUtils::CellLevel(uint64_t cellId) { return GeoCell(cellId).Level(); }

std::vector<uint64_t> GeolocUtils::GetCellNeighborsId(int32_t level, uint64_t cellId) {
  return IdsOf(GeoCell(cellId).Neighbours(level));
}

std::vector<uint64_t> GeolocUtils::CellsWithin(uint64_t cellId, int32_t level) {
  return IdsOf(GeoCell(cellId).Within(level));
}

OrvLatLng GeolocUtils::CellCentre(uint64_t cellId) { return ToPlace(GeoCell(cellId).Centre()); }

std::vector<OrvLatLng> GeolocUtils::CellCorners(uint64_t cellId) {
  std::vector<OrvLatLng> corners;
  for (const GeoCell::Place& corner : GeoCell(cellId).Corners()) corners.push_back(ToPlace(corner));
  return corners;
}

std::string GeolocUtils::CellToken(uint64_t cellId) { return GeoCell(cellId).Token(); }

uint64_t GeolocUtils::CellFromToken(const std::string& token) { return GeoCell::FromToken(token).Id(); }

Engine::Vector2 GeolocUtils::FromLatLngtoPixel(double latitude, double longitude, int32_t zoom) {
  const Engine::Vector2 position = MercatorProject(latitude, longitude) * std::ldexp(1.0f, zoom);
  return {std::floor(position.X), std::floor(position.Y)};
}

OrvLatLng GeolocUtils::CornerOfTile(const MapTile& tile) {
  const double tiles = std::ldexp(1.0, tile.Zoom);
  return {Rad2deg(std::atan(std::sinh(std::numbers::pi * (1 - 2 * tile.Y / tiles)))),
          tile.X / tiles * 360 - 180};
}

double GeolocUtils::Distance(double latitude1, double longitude1, double latitude2, double longitude2,
                             char unit) {
  const double angle = GeoCell::AngleBetween({latitude1, longitude1}, {latitude2, longitude2});
  const double miles = Rad2deg(angle) * 60 * 1.1515;
  if (unit == 'K') return miles * KILOMETRES_PER_MILE;
  if (unit == 'N') return miles * 0.8684;
  return miles;
}

double GeolocUtils::DistanceInMeter(double latitude1, double longitude1, double latitude2,
                                    double longitude2) {
  return Distance(latitude1, longitude1, latitude2, longitude2, 'K') * KM_T_M;
}

double GeolocUtils::DistanceInMeterToEdge(double latitude, double longitude, int32_t level) {
  constexpr double EARTH_RADIUS = 6'378'137;
  const GeoCell::Place place = {latitude, longitude};
  return GeoCell::At(place).Parent(level).AngleToEdge(place) * EARTH_RADIUS;
}

double GeolocUtils::Deg2rad(double degrees) { return degrees * std::numbers::pi / 180; }

double GeolocUtils::Rad2deg(double radians) { return radians / std::numbers::pi * 180; }

Engine::Vector2 GeolocUtils::PositionFromAngle(float radians, float distance) {
  return {std::cos(radians) * distance, std::sin(radians) * distance};
}

int32_t GeolocUtils::UtcTimeOffset(double longitude) {
  return static_cast<int32_t>(std::floor(longitude / 15));
}

Orvex::DateTime GeolocUtils::TimeStampToDateTime(double milliseconds) {
  return Orvex::DateTime::FromUnixMilliseconds(std::llround(milliseconds));
}

int32_t GeolocUtils::GetTodaySeed() { return RunningGame::Current().SeedOfToday(); }

}  // namespace Zal
