// The arguments of the commands around the map, by their short names. Each says of which type it is: what is read as
// another type counts as a mistake.
#pragma once
#include <cstdint>
#include <string>
#include <unordered_map>

namespace Zal {

// By the slot's place: the species' GUID, or an empty text for none.
using TrackedCreatures = std::unordered_map<int32_t, std::string>;

struct GeoInputCommandParameters {
  // Hears of the end; its signature depends on the command.
  static constexpr const char* CALLBACK = "cb";

  // --- A game with the drone
  static constexpr const char* SPAWN_INFO = "sif";                    // Ptr<SpawnLocationInfo>
  static constexpr const char* SPAWN_LOCATION = "sl";                 // std::string
  static constexpr const char* LOCK_TIME = "lt";                      // int32_t: the place's next spawn cycle
  static constexpr const char* LOCATION_TYPE = "loct";                // std::string
  static constexpr const char* CREATUREID = "cid";                    // std::string
  static constexpr const char* OPERATION_UID = "ouid";                // int64_t
  static constexpr const char* RESOURCE_AMOUNT = "ra";                // int64_t: the DNA that was won
  static constexpr const char* COMMON_DART_USED = "cdu";              // int32_t
  static constexpr const char* TARGET_HIT_COUNT = "thc";              // int32_t
  static constexpr const char* TARGET_MISS_COUNT = "tmc";             // int32_t
  static constexpr const char* CENTER_HIT_COUNT = "chc";              // int32_t
  static constexpr const char* DRONE_SCORE = "drsc";                  // DroneScore
  static constexpr const char* DRONE_FROM_SCENT = "dfs";              // bool
  static constexpr const char* IS_UNLIMITED_DRONE = "iud";            // bool
  static constexpr const char* RESOURCE_TYPE = "rt";                  // int64_t
  static constexpr const char* CHEAT_SET_DRONE_HIGH_SCORE = "csdhs";  // int64_t

  // --- Where the player is
  static constexpr const char* LATITUDE = "lt";   // double, in degrees
  static constexpr const char* LONGITUDE = "ln";  // double, in degrees

  // --- Supply drops and challenges
  static constexpr const char* CONFIGURATION_ID = "con";    // std::string
  static constexpr const char* EVENT_TRACKING_ID = "etid";  // std::string; also of a game with the drone
  static constexpr const char* INTERACTION_CAP_FEATURE_ID = "icfid";  // std::string, a GUID
  static constexpr const char* TIMER_ID = "tid";                      // int64_t
  static constexpr const char* DISTANCE = "d";                        // std::string

  // --- Scents. Coordinates are in degrees times 10,000,000.
  static constexpr const char* PHEROMONE_ID = "id";             // std::string
  static constexpr const char* PHEROMONE_RESOURCE_ID = "prid";  // std::string, a GUID
  static constexpr const char* CURRENT_SPAWN_LAT = "csl";       // int64_t
  static constexpr const char* CURRENT_SPAWN_LNG = "csg";       // int64_t
  static constexpr const char* CURRENT_SPAWN_QTY = "csq";       // int32_t
  static constexpr const char* CURRENT_SPAWN_TIME = "cst";      // int32_t
  static constexpr const char* LAST_SPAWN_TYPES = "csty";       // std::string

  // --- The creature tracker
  static constexpr const char* TRACKER_SLOT_INDEX = "si";       // int64_t
  static constexpr const char* MODIFIED_TRACKER_SLOTS = "mts";  // TrackedCreatures
};

}  // namespace Zal
