#include "map/town/town_places.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/values/seeded_random.h"
#include "core/params/crc.h"
#include "map/geo/geoloc_utils.h"
#include "map/town/town.h"

namespace Zal {

namespace {

constexpr int32_t LOWEST_LEVEL = 10;
constexpr int32_t TILES = 1 << Town::ZOOM;
constexpr int32_t USUAL_SHARE = 60;  // of the blocks, in percent
constexpr const char* EXTRA = "town_extra_";

// Which tile a place lies in, with its fraction of the way through it.
struct TilePoint {
  double X = 0, Y = 0;
};

TilePoint ToTiles(const OrvLatLng& place) {
  const double sine = std::clamp(std::sin(place.Lat * std::numbers::pi / 180), -0.9999, 0.9999);
  return {(place.Lng / 360 + 0.5) * TILES,
          (0.5 - std::log((1 + sine) / (1 - sine)) / (4 * std::numbers::pi)) * TILES};
}

OrvLatLng ToPlace(const TilePoint& point) {
  const double north = std::numbers::pi * (1 - 2 * point.Y / TILES);
  // As the ids of places travel: finer steps are no matter.
  const auto round = [](double degrees) { return std::round(degrees * 1e7) / 1e7; };
  return {round(std::atan(std::sinh(north)) * 180 / std::numbers::pi), round((point.X / TILES - 0.5) * 360)};
}

// What is in a block decides about its place.
std::vector<std::string> TypesOf(TownBlock block, Orvex::SeededRandom& random) {
  static const std::vector<std::vector<std::string>> BUILT = {{"store", "point_of_interest"},
                                                              {"restaurant", "point_of_interest"},
                                                              {"school"},
                                                              {"bus_station"},
                                                              {"cafe"},
                                                              {}};
  if (block == TownBlock::Park) return {"park"};
  if (block == TownBlock::Pond) return {"water", "natural_feature"};
  return BUILT[static_cast<size_t>(random.Next(0, static_cast<int32_t>(BUILT.size())))];
}

// Between the nearest street and the houses.
void GoToPavement(const MapTile& tile, double& east, double& south) {
  constexpr double PAVEMENT = 0.075;
  const auto approach = [](double way) { return way < 0.5 ? PAVEMENT : 1 - PAVEMENT; };
  const bool isNearerInEast = std::min(east, 1 - east) < std::min(south, 1 - south);
  (isNearerInEast ? east : south) = approach(isNearerInEast ? east : south);
  const Engine::Vector3 point = Town::PointIn(tile, static_cast<float>(east), static_cast<float>(1 - south));
  east = point.X;
  south = 1 - point.Z;
}

// Of the blocks in a row, in percent. They grow towards the equator: from London on, more of them have a place.
int32_t ShareOfRow(int32_t y) {
  constexpr double AT_EQUATOR = 155;  // for as many on the same ground as in London: all have one, then
  const double width = std::cos(ToPlace({0, y + 0.5}).Lat * std::numbers::pi / 180);
  return std::max(USUAL_SHARE, static_cast<int32_t>(AT_EQUATOR * width * width));
}

// None in some blocks.
std::optional<TownPlace> PlaceIn(int32_t x, int32_t y) {
  const uint32_t seed = uint32_t(x) * 73856093u ^ uint32_t(y) * 19349663u;
  Orvex::SeededRandom random(static_cast<int32_t>(seed & 0x7FFFFFFF));
  const int32_t drawn = random.Next(0, 100);
  if (drawn >= ShareOfRow(y)) return std::nullopt;
  double east = 0.15 + 0.7 * random.NextDouble(), south = 0.15 + 0.7 * random.NextDouble();
  const MapTile tile{x, y, Town::ZOOM};
  if (Town::KindOf(tile) == TownBlock::Houses) GoToPavement(tile, east, south);
  TownPlace place;
  place.Id = (drawn < USUAL_SHARE ? "town_" : EXTRA) + std::to_string(x) + "_" + std::to_string(y);
  place.Where = ToPlace({std::fmod(x + east + TILES, TILES), y + south});
  place.Types = TypesOf(Town::KindOf(tile), random);
  const double width = 40'075'016.0 / TILES * std::cos(place.Where.Lat * std::numbers::pi / 180);
  place.DistanceToRoad = width * std::max(0.0, std::min({east, 1 - east, south, 1 - south}));
  return place;
}

}  // namespace

std::vector<TownPlace> PlacesOfTown(uint64_t cellId) {
  const int32_t level = GeolocUtils::CellLevel(cellId);
  if (level < LOWEST_LEVEL) return {};
  const TilePoint middle = ToTiles(GeolocUtils::CellCentre(cellId));
  double reach = 1;
  for (const OrvLatLng& corner : GeolocUtils::CellCorners(cellId)) {
    const TilePoint point = ToTiles(corner);
    // Beyond the date line the tiles begin anew.
    const double east = std::abs(point.X - middle.X), apart = std::min(east, TILES - east);
    reach = std::max({reach, apart + 1, std::abs(point.Y - middle.Y) + 1});
  }
  std::vector<TownPlace> places;
  const auto first = [&](double at) { return static_cast<int32_t>(std::floor(at - reach)); };
  const auto last = [&](double at) { return static_cast<int32_t>(std::ceil(at + reach)); };
  for (int32_t y = std::max(first(middle.Y), 0); y <= std::min(last(middle.Y), TILES - 1); y++) {
    for (int32_t x = first(middle.X); x <= last(middle.X); x++) {
      const std::optional<TownPlace> place = PlaceIn((x + TILES) % TILES, y);
      if (!place) continue;
      const uint64_t point = GeolocUtils::PointId(place->Where.Lat, place->Where.Lng);
      if (GeolocUtils::ParentId(point, level) == cellId) places.push_back(*place);
    }
  }
  return places;
}

bool IsExtraPlace(const std::string& id) { return id.starts_with(EXTRA); }

bool IsAmongHouses(const OrvLatLng& place) {
  constexpr float STREET = 0.15f;  // a share of the block, from a street's middle
  const TilePoint at = ToTiles(place);
  MapTile tile{static_cast<int32_t>(std::floor(at.X)), static_cast<int32_t>(std::floor(at.Y)), Town::ZOOM};
  // Streets don't run along the tiles' edges: a block beside may reach over here.
  for (int step = 0; step < 3; step++) {
    const auto toEast = static_cast<float>(at.X - tile.X), toNorth = static_cast<float>(tile.Y + 1 - at.Y);
    float east = toEast, north = toNorth;
    for (int i = 0; i < 10; i++) {
      const Engine::Vector3 point = Town::PointIn(tile, east, north);
      east += toEast - point.X;
      north += toNorth - point.Z;
    }
    const int32_t right = east < 0 ? -1 : east > 1, up = north < 0 ? -1 : north > 1;
    if (right == 0 && up == 0)
      return std::min({east, 1 - east, north, 1 - north}) > STREET &&
             Town::KindOf({(tile.X + TILES) % TILES, tile.Y, tile.Zoom}) == TownBlock::Houses;
    tile.X += right;
    tile.Y -= up;
  }
  return false;
}

std::vector<TownPartner> PartnersOfTown(const OrvLatLng& where, const std::string& partnerType) {
  constexpr int32_t PART = 12;   // blocks
  constexpr int32_t AROUND = 5;  // parts: a player asks once for each map, and walks on
  static constexpr const char* STREETS[] = {"Mill Lane",  "Station Road", "Park Street",
                                            "Old Market", "River Walk",   "Orchard Way"};
  const TilePoint here = ToTiles(where);
  const auto partOf = [](double tile) { return static_cast<int32_t>(tile) / PART; };
  std::vector<TownPartner> partners;
  for (int32_t y = partOf(here.Y) - AROUND; y <= partOf(here.Y) + AROUND; y++) {
    for (int32_t x = partOf(here.X) - AROUND; x <= partOf(here.X) + AROUND; x++) {
      const uint32_t seed = uint32_t(x) * 73856093u ^ uint32_t(y) * 19349663u ^ Crc::ToUInt(partnerType);
      Orvex::SeededRandom random(static_cast<int32_t>(seed & 0x7FFFFFFF));
      const auto along = [&random](int32_t part) { return part * PART + random.Next(0, PART) + 0.5; };
      const double east = along(x), south = along(y);
      const std::string street = STREETS[random.Next(0, std::size(STREETS))];
      partners.push_back({.Id = partnerType + "_" + std::to_string(x) + "_" + std::to_string(y),
                          .Address = street + " " + std::to_string(random.Next(1, 90)),
                          .Where = ToPlace({east, south})});
    }
  }
  return partners;
}

}  // namespace Zal
