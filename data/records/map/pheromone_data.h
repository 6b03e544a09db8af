// Pheromones: items that make creatures appear around the player for a while. Durations are in seconds.
#pragma once
#include "data/records/map/cell_prominence.h"
#include "data/records/map/radar_bucket.h"

namespace Zal {

// How many spawn points are made once the player has gone so many metres since the last spawn.
struct PheromoneDistanceSpawn : Record {
  int32_t Distance = 0;
  int32_t SpawnPointQty = 0;

  void Describe(Fields& fields) override;
};

struct GuaranteedPick : Record {
  int32_t PickIndex = 0;  // the spawn in which one creature is guaranteed, from 1 on
  std::vector<GuaranteedBucket> Buckets;

  void Describe(Fields& fields) override;
};

struct PheromoneData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_PHEROMONE";

  int32_t Duration = 0;
  int32_t SpawnRate = 0;     // the time between two spawns
  Colour Color{0, 0, 0, 1};  // of the circle around the player; black leaves it as it is
  std::string IconNoBackground;
  std::string CardImageName;
  std::string LocalizedName;  // localisation keys
  std::string LocalizedDescription;
  std::string GuranteedDesc;
  std::vector<PheromoneDistanceSpawn> SpawnDistance;
  Ptr<Zal::GuaranteedPick> GuaranteedPick;
  // The type of the spawn points. It may be extended with the kind of terrain, and with the types of places
  // within a distance.
  std::string DefaultType;
  bool WillExtendTypeWithGeneric = false;
  std::string ExtendGenericTypePrefix;
  int32_t ExtendNeighborhoodDistance = 0;
  std::string ExtendNeighborhoodWhileList;  // the types that may be taken over, separated by ","
  std::string ExtendNeighborhoodTypePrefix;
  Ptr<SpawnData> Spawn;

  // The nearest first.
  void SortSpawnDistance();

  void Describe(Fields& fields) override;
};
using PheromoneDataWrapper = AuthoredObjectWrapper<PheromoneData>;

}  // namespace Zal
