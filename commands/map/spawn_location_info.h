// What identifies a creature on the map: its place, and the cycle in which it lives there. The map computes it, and
// the server checks it when the player sends his drone.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/object.h"

namespace Zal {

enum class SpawnSource : int32_t { Normal, Pheromone, Event, Required, Tutorial, Raid };
const char* NameOf(SpawnSource source);

// The place as the provider of the places knows it.
struct SpawnPlace {
  std::string Id;
  double Latitude = 0, Longitude = 0;  // in degrees
  int64_t Prominence = 0;
};

struct SpawnLocationInfo : Engine::Object {
  uint64_t S2CellId = 0;  // of the map cell that made it
  int64_t CellLevel = 0;
  uint64_t NumericId = 0;
  std::string LocationId;
  int32_t SeedNumber = 0;  // of the present cycle
  int32_t SpawnLife = 0;   // how long a cycle takes, in seconds
  int32_t CreationTime = 0;
  float DinoAgePercentage = 0;  // of the cycle, while the creature is there
  std::vector<std::string> TypeList;
  std::string CurrentSpawnType;  // one of these
  SpawnSource Source = SpawnSource::Normal;
  std::string EventId;   // of a live event
  std::string DinoGuid;  // the species
  SpawnPlace OriginalEntry;
  bool IsLongRange = false;
  bool IsForced = false;  // a developer wants it so, whatever lives there
};

}  // namespace Zal
