// The arguments of the commands around the map, by their short names. Each says of which type it is: what is read as
// another type counts as a mistake.
#pragma once
#include <cstdint>
#include <string>
#include <unordered_map>

namespace Zal {

struct GeoInputCommandParameters {
  // --- A game with the drone
  static constexpr const char* SPAWN_INFO = "sif";                    // Ptr<SpawnLocationInfo>
  static constexpr const char* SPAWN_LOCATION = "sl";                 // std::string
  static constexpr const char* LOCK_TIME = "lt";                      // int32_t: the place's next spawn cycle
  static constexpr const char* LOCATION_TYPE = "loct";                // std::string
  static constexpr const char* EVENT_TRACKING_ID = "etid";            // std::string
  static constexpr const char* CREATUREID = "cid";                    // std::string
  static constexpr const char* OPERATION_UID = "ouid";                // int64_t
  static constexpr const char* RESOURCE_AMOUNT = "ra";                // int64_t: the DNA that was won
  static constexpr const char* COMMON_DART_USED = "cdu";              // int32_t
  static constexpr const char* PREMIUM_DART_USED = "pdu";             // int32_t
  static constexpr const char* TARGET_HIT_COUNT = "thc";              // int32_t
  static constexpr const char* TARGET_MISS_COUNT = "tmc";             // int32_t
  static constexpr const char* CENTER_HIT_COUNT = "chc";              // int32_t
  static constexpr const char* DRONE_SCORE = "drsc";                  // DroneScore
  static constexpr const char* DRONE_FROM_SCENT = "dfs";              // bool
  static constexpr const char* IS_UNLIMITED_DRONE = "iud";            // bool
  static constexpr const char* RESOURCE_TYPE = "rt";                  // int64_t
  static constexpr const char* CHEAT_SET_DRONE_HIGH_SCORE = "csdhs";  // int64_t
};

}  // namespace Zal
