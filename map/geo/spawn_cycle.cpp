#include "map/geo/spawn_cycle.h"

#include "base/values/numbers.h"
#include "map/geo/geoloc_utils.h"

namespace Zal {

namespace {

int32_t Add(int32_t a, int32_t b) {
  return static_cast<int32_t>(static_cast<uint32_t>(a) + static_cast<uint32_t>(b));
}

}  // namespace

SpawnCycle SpawnCycle::At(int32_t time, const SpawnLocationInfo& place) {
  const int64_t since = int64_t(time) - place.CreationTime;
  const int64_t passed = place.SpawnLife == 0 ? 0 : since / place.SpawnLife;
  SpawnCycle cycle;
  cycle.Start = static_cast<int32_t>(place.CreationTime + passed * place.SpawnLife);
  cycle.End = Add(cycle.Start, place.SpawnLife);
  cycle.DateOfDeath =
      Add(cycle.Start, static_cast<int32_t>(place.DinoAgePercentage / 100 * float(place.SpawnLife)));
  cycle.Seed = Add(cycle.Start, GeolocUtils::LongIdToInt(place.NumericId));
  return cycle;
}

}  // namespace Zal
