#include "map/geo/geoloc_utils.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <s2/s2cell.h>
#include <s2/s2cell_id.h>
#include <s2/s2latlng.h>

#include "data/framework/running_game.h"

namespace Zal {

namespace {

constexpr double KILOMETRES_PER_MILE = 1.609344;

OrvLatLng ToPlace(const S2Point& point) {
  const S2LatLng place(point);
  return {place.lat().degrees(), place.lng().degrees()};
}

}  // namespace

int32_t GeolocUtils::LongRangeCellLevel() { return RunningGame::Current().LongRangeCellLevel(); }

uint64_t GeolocUtils::PointId(double latitude, double longitude) {
  return S2CellId(S2LatLng::FromDegrees(latitude, longitude)).id();
}

uint64_t GeolocUtils::ParentId(uint64_t cellId, int32_t level) {
  const S2CellId cell(cellId);
  return cell.is_valid() && level < cell.level() ? cell.parent(level).id() : cellId;
}

int32_t GeolocUtils::CellLevel(uint64_t cellId) {
  const S2CellId cell(cellId);
  return cell.is_valid() ? cell.level() : -1;
}

std::vector<uint64_t> GeolocUtils::GetCellNeighborsId(int32_t level, uint64_t cellId) {
  const S2CellId cell(cellId);
  if (!cell.is_valid()) return {};
  std::vector<S2CellId> neighbours;
  cell.AppendAllNeighbors(std::max(level, cell.level()), &neighbours);
  std::vector<uint64_t> ids;
  for (const S2CellId neighbour : neighbours) ids.push_back(neighbour.id());
  return ids;
}

std::vector<uint64_t> GeolocUtils::CellsWithin(uint64_t cellId, int32_t level) {
  const S2CellId cell(cellId);
  if (!cell.is_valid() || level <= cell.level()) return {cellId};
  std::vector<uint64_t> cells;
  for (S2CellId child = cell.child_begin(level); child != cell.child_end(level); child = child.next())
    cells.push_back(child.id());
  return cells;
}

OrvLatLng GeolocUtils::CellCentre(uint64_t cellId) { return ToPlace(S2CellId(cellId).ToPoint()); }

std::vector<OrvLatLng> GeolocUtils::CellCorners(uint64_t cellId) {
  const S2Cell cell{S2CellId(cellId)};
  return {ToPlace(cell.GetVertex(0)), ToPlace(cell.GetVertex(1)), ToPlace(cell.GetVertex(2)),
          ToPlace(cell.GetVertex(3))};
}

std::string GeolocUtils::CellToken(uint64_t cellId) { return S2CellId(cellId).ToToken(); }

uint64_t GeolocUtils::CellFromToken(const std::string& token) {
  const S2CellId cell = S2CellId::FromToken(token);
  return cell.is_valid() ? cell.id() : 0;
}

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
  const double angle1 = Deg2rad(latitude1), angle2 = Deg2rad(latitude2);
  const double cosine = std::sin(angle1) * std::sin(angle2) +
                        std::cos(angle1) * std::cos(angle2) * std::cos(Deg2rad(longitude1 - longitude2));
  // Rounding may lift it above 1 for a place and itself.
  const double miles = Rad2deg(std::acos(std::clamp(cosine, -1.0, 1.0))) * 60 * 1.1515;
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
  const S2CellId point(PointId(latitude, longitude));
  return S2Cell(point.parent(level)).GetBoundaryDistance(point.ToPoint()).ToAngle().radians() * EARTH_RADIUS;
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
