#include <s2/s2cell_id.h>
#include <s2/s2cell_union.h>
#include <s2/s2earth.h>
#include <s2/s2latlng.h>

#include "net/services/geolocation.h"

namespace OrvexNet::Geoloc {

namespace {

S2LatLng ToLatLng(const CenterPoint& point) { return S2LatLng::FromDegrees(point.latitude, point.longitude); }

}  // namespace

uint64_t GeometryHelper::GetCellId(double latitude, double longitude) {
  return S2CellId(ToLatLng({latitude, longitude}).Normalized()).id();
}

uint64_t GeometryHelper::GetParentId(double latitude, double longitude, int32_t level) {
  return GetParentId(GetCellId(latitude, longitude), level);
}

uint64_t GeometryHelper::GetParentId(uint64_t cellId, int32_t level) {
  const S2CellId cell(cellId);
  if (!cell.is_valid() || level < 0 || level > cell.level()) return cellId;
  return cell.parent(level).id();
}

int32_t GeometryHelper::GetLevel(uint64_t cellId) {
  const S2CellId cell(cellId);
  return cell.is_valid() ? cell.level() : -1;
}

CenterPoint GeometryHelper::GetCenter(uint64_t cellId) {
  const S2CellId cell(cellId);
  if (!cell.is_valid()) return {};
  const S2LatLng middle = cell.ToLatLng();
  return {middle.lat().degrees(), middle.lng().degrees()};
}

uint64_t GeometryHelper::GetNext(uint64_t cellId) {
  const S2CellId cell(cellId);
  return cell.is_valid() ? cell.next_wrap().id() : cellId;
}

double GeometryHelper::DistanceInMeters(const CenterPoint& from, const CenterPoint& to) {
  return S2Earth::GetDistanceMeters(ToLatLng(from), ToLatLng(to));
}

// Four cells that make up a larger one count as that one.
void LocationBlacklist::Set(const BlacklistEntries& entries) {
  std::vector<S2CellId> cells;
  for (const auto& [_, entry] : entries)
    for (const uint64_t id : entry.Blacklist)
      if (S2CellId(id).is_valid()) cells.emplace_back(id);
  S2CellUnion::Normalize(&cells);
  _blacklist.clear();
  for (const S2CellId cell : cells) _blacklist.push_back(cell.id());
}

}  // namespace OrvexNet::Geoloc
