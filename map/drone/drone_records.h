// What is recorded of each game with the drone, for those who want to know how players fare: its start, and its end. One
// that the player leaves on a trial isle has no end.
#pragma once
#include <string>

#include "engine/core/object.h"
#include "map/world/objects/distance.h"

namespace Zal {

class DroneStartEventParameters : public Engine::Object {
 public:
  std::string DroneId;
  int32_t StartBatteryLevel = 0;
};

class DroneEndEventParameters : public Engine::Object {
 public:
  static constexpr const char *MAP_CONTEXT = "map", *ISLE_CONTEXT = "iot";

  // --- When and where
  std::string DroneId;
  int64_t StartEpoch = 0, Duration = 0, ActivePlayDuration = 0;  // seconds
  std::string StartDateStringTimestamp, StartDateString;
  float StartDistance = 0;
  double PlayerStartLng = 0, PlayerStartLat = 0, PlayerEndLong = 0, PlayerEndLat = 0;
  std::string TerrainType;
  int64_t Prominence = 0;
  Distance::Value DistanceState = Distance::ShortRange;  // of the creature, when the drone set out

  // --- The creature
  std::string SpeciesGuid, CreatureName, CreatureRarity, CreatureClass, CreatureType;
  bool IsFirstTimeDino = false, IsTrackedCreature = false;
  bool IsContinentalCreature = false;  // it lives on some continents only

  // --- How it went
  int32_t DnaCollected = 0;
  bool IsDnaMaxout = false;
  int32_t StartDartCount = 0, EndDartCount = 0, DartUsedCount = 0;
  int32_t DartHitCount = 0, DartPerfectHitCount = 0, DartDinoHitCount = 0, DartMissCount = 0;
  int32_t StartBatteryLevel = 0;
  std::string EndReason;
  int64_t CurrentScore = 0, HighScoreAtStart = 0;
  int32_t HighScoreBeaten = 0;

  // --- What it belonged to
  std::string DroneType, EventTrackingId, DroneContext;
  std::string PheromoneId, PheromoneName;  // of the scent that drew the creature
  int32_t LimitHuntCap = 0, CurrentHuntAmount = 0;
  // --- On a trial isle
  std::string IsleName, NodeId;
  std::string Requirements;  // which kinds of goals were met, as JSON
  bool IsIsleHard = false;
};

}  // namespace Zal
