// Places on earth in numbers: the cells and tiles that they lie in, the distances between them, and the time
// there. Every device must find the same cell for a place, since creatures are drawn from it. Angles are in
// degrees.
#pragma once
#include <cstdint>
#include <vector>

#include "base/values/time.h"
#include "data/records/map/map_tiles.h"
#include "map/geo/orv_lat_lng.h"

namespace Zal {

struct GeolocUtils {
  static constexpr int32_t TILE_SIZE = 256;  // the side of a tile, in pixels
  static constexpr int32_t KM_T_M = 1000;
  static constexpr float METER_TO_FEET = 3.28084f;

  // --- Cells (base/geo/geo_cell.h), by their ids. Creatures are seen from afar by large cells, and stand in small
  // ones.
  static int32_t LongRangeCellLevel();
  static int32_t ShortRangeCellLevel() { return LongRangeCellLevel() + 2; }
  // The smallest cell at the place.
  static uint64_t PointId(double latitude, double longitude);
  static uint64_t ShortRangeCellId(double latitude, double longitude) {
    return ShortRangeCellId(PointId(latitude, longitude));
  }
  static uint64_t ShortRangeCellId(uint64_t cellId) { return ParentId(cellId, ShortRangeCellLevel()); }
  static uint64_t LongRangeCellId(double latitude, double longitude) {
    return LongRangeCellId(PointId(latitude, longitude));
  }
  static uint64_t LongRangeCellId(uint64_t cellId) { return ParentId(cellId, LongRangeCellLevel()); }
  // The cell of that level around another one, which is itself when its level is the same or lower.
  static uint64_t ParentId(uint64_t cellId, int32_t level);
  static int32_t CellLevel(uint64_t cellId);
  // All cells of the level that touch the cell, if only at a corner. The level is at least the cell's own.
  static std::vector<uint64_t> GetCellNeighborsId(int32_t level, uint64_t cellId);
  // The cells of the level within a cell, which is itself when its level is the same or higher.
  static std::vector<uint64_t> CellsWithin(uint64_t cellId, int32_t level);
  // A cell's middle and its four corners.
  static OrvLatLng CellCentre(uint64_t cellId);
  static std::vector<OrvLatLng> CellCorners(uint64_t cellId);
  // Cells travel as short texts; 0 is no cell.
  static std::string CellToken(uint64_t cellId);
  static uint64_t CellFromToken(const std::string& token);
  // Seeds the draws at a place: from 0 to 999,999,999.
  static constexpr int32_t LongIdToInt(uint64_t id) { return static_cast<int32_t>(id % 1'000'000'000); }

  // --- Tiles of web maps
  static Engine::Vector2 MercatorProject(double latitude, double longitude) {
    return Zal::MercatorProject(latitude, longitude);
  }
  static MapTile FromLatLngToTile(double latitude, double longitude, int32_t zoom) {
    return MapTile::At(latitude, longitude, zoom);
  }
  static Engine::Vector2 FromLatLngtoPixel(double latitude, double longitude, int32_t zoom);
  // The north-western one.
  static OrvLatLng CornerOfTile(const MapTile& tile);
  static int32_t FromTileSizeToZoom(int32_t metres) { return MapTile::ZoomForSize(metres); }

  // --- Distances along the ground
  // The unit is 'K' for kilometres, 'N' for nautical miles, or anything else for miles.
  static double Distance(double latitude1, double longitude1, double latitude2, double longitude2, char unit);
  static double DistanceInMeter(double latitude1, double longitude1, double latitude2, double longitude2);
  static double DistanceInMeter(const OrvLatLng& from, const OrvLatLng& to) {
    return DistanceInMeter(from.Lat, from.Lng, to.Lat, to.Lng);
  }
  // To the nearest edge of the cell of that level around the place.
  static double DistanceInMeterToEdge(double latitude, double longitude, int32_t level);
  static double Deg2rad(double degrees);
  static double Rad2deg(double radians);
  static Engine::Vector2 PositionFromAngle(float radians, float distance);

  // --- Time
  // Whole hours by which the sun is ahead of universal time.
  static int32_t UtcTimeOffset(double longitude);
  static Orvex::DateTime TimeStampToDateTime(double milliseconds);
  // The same for everybody until the game's day ends.
  static int32_t GetTodaySeed();
};

}  // namespace Zal
