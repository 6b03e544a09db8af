#include "map/geo/spawn_cycle.h"

#include "base/values/numbers.h"
#include "map/geo/geoloc_utils.h"

namespace Zal {

namespace {

int32_t Add(int32_t a, int32_t b) {
  return static_cast<int32_t>(static_cast<uint32_t>(a) + static_cast<uint32_t>(b));
}

}  // namespace

SpawnCycle SpawnCycle::At(int64_t time, const SpawnLocationInfo& place) {
  // What travels has 32 bits, which end in January 2038 and begin anew.
  constexpr int64_t ERA = int64_t(1) << 32;
  const int64_t creation = place.CreationTime < 0 ? place.CreationTime + ERA : place.CreationTime;
  const int64_t passed = place.SpawnLife == 0 ? 0 : (time - creation) / place.SpawnLife;
  SpawnCycle cycle;
  cycle.Start = creation + passed * place.SpawnLife;
  cycle.End = cycle.Start + place.SpawnLife;
  cycle.DateOfDeath = cycle.Start + int64_t(place.DinoAgePercentage / 100 * float(place.SpawnLife));
  cycle.Seed = Add(static_cast<int32_t>(cycle.Start), GeolocUtils::LongIdToInt(place.NumericId));
  return cycle;
}

}  // namespace Zal
