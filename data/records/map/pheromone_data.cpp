/*
 * Names the fields of a pheromone and its parts, and puts its spawn distances in ascending order.
 */
#include "data/records/map/pheromone_data.h"

#include <algorithm>

namespace Zal {

void PheromoneDistanceSpawn::Describe(Fields& fields) {
  fields("pdsd", Distance);
  fields("pdsq", SpawnPointQty);
}

void GuaranteedPick::Describe(Fields& fields) {
  fields("pgrpi", PickIndex);
  fields("pgrpl", Buckets);
}

void PheromoneData::Describe(Fields& fields) {
  fields("pdd", Duration);
  fields("pdsr", SpawnRate);
  fields("pdc", Color);
  fields("pdin", IconNoBackground);
  fields("pdcin", CardImageName);
  fields("pdti", LocalizedName);
  fields("pdde", LocalizedDescription);
  fields("pdgd", GuranteedDesc);
  fields("pdds", SpawnDistance);
  fields("pdgp", GuaranteedPick);
  fields("pdft", DefaultType);
  fields("pdwe", WillExtendTypeWithGeneric);
  fields("pdep", ExtendGenericTypePrefix);
  fields("pdnd", ExtendNeighborhoodDistance);
  fields("pdwl", ExtendNeighborhoodWhileList);
  fields("pdnp", ExtendNeighborhoodTypePrefix);
  // The key "pdsd" also stands for Distance in PheromoneDistanceSpawn; each record has its own set
  // of keys.
  fields("pdsd", Spawn);
}

void PheromoneData::SortSpawnDistance() {
  // Entries with the same distance keep their order in the list, which an ordinary sort would not
  // promise.
  std::ranges::stable_sort(SpawnDistance, {}, &PheromoneDistanceSpawn::Distance);
}

}  // namespace Zal
