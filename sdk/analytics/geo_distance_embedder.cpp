/*
 * Turns a coordinate into a list of distances in kilometres, one for each set of pseudo-random
 * places. The constructor derives the places from the seed text by way of MD5 and a small
 * generator, and Embed measures against them without changing anything. StoredSeed keeps the seed
 * in a file, so that the next run gets the same places and its results stay comparable.
 */
#include "sdk/analytics/geo_distance_embedder.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include "base/support/guid.h"
#include "base/support/hash_helper.h"
#include "base/values/text.h"
#include "engine/core/error.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova::Analytics {

namespace {

std::vector<uint8_t> Md5(const std::string& text) {
  return Orvex::HashWriter::DigestOf(Orvex::DigestKind::Md5, text);
}

// The same seed gives the same places in all versions of the game.
class PseudoRandom {
 public:
  explicit PseudoRandom(uint32_t seed) : _state(seed) {}
  double Between(double from, double to) {
    // Unsigned arithmetic wraps at 2^32, and the division by 2^32 keeps the result from reaching
    // the upper bound: a state of 2147483648 gives 12.5 between -50 and 75.
    _state = _state * 2438952949u + 1013904223u;
    return from + (to - from) * (double(_state) / 4294967296.0);
  }

 private:
  uint32_t _state;
};

uint32_t SeedOf(const std::string& text) {
  const std::vector<uint8_t> digest = Md5(text);
  // Shifts put the first byte highest whatever the byte order of the machine: 01 02 03 04 gives
  // 0x01020304.
  return uint32_t(digest[0]) << 24 | uint32_t(digest[1]) << 16 | uint32_t(digest[2]) << 8 | digest[3];
}

}  // namespace

double DistanceBetween(const Coordinate& a, const Coordinate& b) {
  constexpr double RADIUS = 6371.009, RADIANS = std::numbers::pi / 180;
  const double from = a.Latitude * RADIANS, to = b.Latitude * RADIANS;
  const double turn = (b.Longitude - a.Longitude) * RADIANS;
  const double across = std::cos(to) * std::sin(turn);
  const double along = std::cos(from) * std::sin(to) - std::sin(from) * std::cos(to) * std::cos(turn);
  const double down = std::sin(from) * std::sin(to) + std::cos(from) * std::cos(to) * std::cos(turn);
  // The arctangent stays exact for points that are very near or opposite, where an arccosine loses
  // digits. From (0, 0) to (0, 90) across is 1 and the others 0, a quarter turn, or about 10007.6
  // km.
  return std::atan2(std::hypot(across, along), down) * RADIUS;
}

// The digest covers dimension and size too, because vectors of another shape cannot be compared
// even with the same seed.
GeoDistanceEmbedder::GeoDistanceEmbedder(const std::string& seed, int32_t dimension, int32_t size)
    : _digest(Orvex::ToLower(
          Orvex::HashHelper::ConvertToString(Md5(Orvex::Format("{0}|{1}|{2}", seed, dimension, size))))),
      _sets(size_t(dimension), std::vector<Coordinate>(size_t(size))) {
  // One stream fills all sets, latitude before longitude. Another order or range would move the
  // places while the digest stayed the same, and so make incomparable points look comparable.
  PseudoRandom random(SeedOf(seed));
  for (auto& set : _sets) {
    for (Coordinate& place : set) {
      place.Latitude = random.Between(-50, 75);
      place.Longitude = random.Between(-150, 150);
    }
  }
}

std::vector<double> GeoDistanceEmbedder::Embed(const Coordinate& point) const {
  std::vector<double> distances;
  for (const auto& set : _sets) {
    // Stays at this largest value if the sets have no places.
    double nearest = std::numeric_limits<double>::max();
    for (const Coordinate& place : set) nearest = std::min(nearest, DistanceBetween(point, place));
    distances.push_back(nearest);
  }
  return distances;
}

std::string GeoDistanceEmbedder::StoredSeed(Engine::Folder folder) {
  constexpr const char* FILE = "geoDistanceEmbedderSeed";
  static const Logger& log = LoggerManager::GetLogger("Kestova.AnalyticsSdk.GeoPersistence");
  try {
    const std::string stored(Orvex::Trim(folder.ReadIfThere(FILE).value_or("")));
    // A missing file and a blank one both lead to a new seed, and so does a failed read.
    if (!stored.empty()) return stored;
  } catch (const Engine::FileError&) {
    log.Warn("There was a problem reading the seed of distances", std::current_exception());
  }
  std::string seed = Orvex::ToLower(Orvex::Guid::NewGuid().ToText());
  try {
    folder.Write(FILE, seed);
  } catch (const Engine::FileError&) {
    // The new seed still serves this run; the next one will not find it.
    log.Warn("There was a problem writing the seed of distances", std::current_exception());
  }
  return seed;
}

}  // namespace Kestova::Analytics
