#include "base/geo/geo_cell.h"
#include "net/services/geolocation.h"

namespace OrvexNet::Geoloc {

using Orvex::GeoCell;

uint64_t GeometryHelper::GetCellId(double latitude, double longitude) {
  return GeoCell::At({latitude, longitude}).Id();
}

uint64_t GeometryHelper::GetParentId(double latitude, double longitude, int32_t level) {
  return GetParentId(GetCellId(latitude, longitude), level);
}

uint64_t GeometryHelper::GetParentId(uint64_t cellId, int32_t level) {
  return GeoCell(cellId).Parent(level).Id();
}

int32_t GeometryHelper::GetLevel(uint64_t cellId) { return GeoCell(cellId).Level(); }

CenterPoint GeometryHelper::GetCenter(uint64_t cellId) {
  const GeoCell::Place middle = GeoCell(cellId).Centre();
  return {middle.Latitude, middle.Longitude};
}

uint64_t GeometryHelper::GetNext(uint64_t cellId) { return GeoCell(cellId).Next().Id(); }

double GeometryHelper::DistanceInMeters(const CenterPoint& from, const CenterPoint& to) {
  constexpr double EARTH_RADIUS = 6'371'010;
  return GeoCell::AngleBetween({from.latitude, from.longitude}, {to.latitude, to.longitude}) * EARTH_RADIUS;
}

// Four cells that make up a larger one count as that one.
void LocationBlacklist::Set(const BlacklistEntries& entries) {
  std::vector<GeoCell> cells;
  for (const auto& [_, entry] : entries)
    for (const uint64_t id : entry.Blacklist)
      if (GeoCell(id).IsValid()) cells.emplace_back(id);
  _blacklist.clear();
  for (const GeoCell& cell : GeoCell::Merge(cells)) _blacklist.push_back(cell.Id());
}

}  // namespace OrvexNet::Geoloc
