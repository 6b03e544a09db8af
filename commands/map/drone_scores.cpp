#include "commands/map/drone_scores.h"

#include "commands/framework/command_ids.h"
#include "data/framework/running_game.h"

namespace Zal {

namespace {

const SfcCommand<GetDroneHighScores_Request> GET_HIGH_SCORES(CommandIds::GET_DRONE_HIGH_SCORES);
const SfcCommand<DroneGetSpawnLocationLockTime_Request> GET_LOCK_TIMES(CommandIds::DRONE_GET_LOCK_TIME);
const SfcCommand<GetDroneSessionLimit_Request> GET_SESSION_LIMIT(CommandIds::GET_DRONE_SESSION_LIMIT);
const SfcCommand<GetDinoRarityDailyCatch_Request> GET_CATCHES(CommandIds::GET_DINO_RARITY_DAILY_CATCH);
const SfcCommand<RadarDinoFocussed_Request> RADAR_DINO_FOCUSSED(CommandIds::RADAR_DINO_FOCUS,
                                                                {.Critical = CriticalLevel::Low});

}  // namespace

// --- High scores

int64_t DroneScoreSave::GetScoreForCreature(const std::string& species) const {
  if (RunningGame::Current().IsSwitchedOff("drone_scoring")) return 0;
  const int64_t* const score = _scores.Find(species);
  return score ? *score : 0;
}

void GetDroneHighScores_Response::Describe(Fields& fields) {
  fields("hsm", HighScoresMap, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- Places

void SpawnLocationLockTime::Describe(Fields& fields) {
  fields("sl", SpawnLocation, Optional{});
  fields("lt", LockTime, Optional{});
}

void DroneGetSpawnLocationLockTime_Response::Describe(Fields& fields) {
  fields("sllt", SpawnLocation_LockTime, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetDroneSessionLimit_Response::Describe(Fields& fields) {
  fields("dsl", DroneSessionLimitMap, Optional{});
  fields("nde", NbDroneEnd, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- Catches

void GetDinoRarityDailyCatch_Response::Describe(Fields& fields) {
  fields("drdc", DinoRarityDailyCatch);
  fields("drwc", DinoRarityWeeklyCatch);
  Command_Response_Results::Describe(fields);
}

void GetDinoRarityDailyCatch_Request::Describe(Fields& fields) {
  fields("lt", Latitude, Optional{});
  fields("ln", Longitude, Optional{});
  SfcRequestFor::Describe(fields);
}

// --- Creatures that the player looks at

void RadarDinoFocussed_Response::Describe(Fields& fields) {
  fields("dvl", DiscoverList, Optional{});
  Command_Response_Results::Describe(fields);
}

void RadarDinoFocussed_Request::Describe(Fields& fields) {
  fields("cid", CreatureId);
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
