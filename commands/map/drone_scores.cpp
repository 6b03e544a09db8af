#include "commands/map/drone_scores.h"

#include "commands/framework/define_command.h"
#include "core/logging/log_wrapper.h"
#include "core/setup/setup.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/collection_events.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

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

// --- What the answers change

namespace {

void TakeOver(const GetDroneHighScores_Response& answer) {
  if (!answer.HighScoresMap) return;
  DroneScoreSave::Scores scores;
  for (const auto& [species, score] : *answer.HighScoresMap) scores[species] = score;
  PlayerSave::Instance().Get<DroneScoreSave>().ReplaceScores(scores);
}

void TakeOver(const DroneGetSpawnLocationLockTime_Response& answer) {
  if (!answer.SpawnLocation_LockTime) return;
  std::unordered_map<std::string, int32_t> places;
  for (const SpawnLocationLockTime& lock : *answer.SpawnLocation_LockTime) {
    if (lock.SpawnLocation.empty()) {
      LogWrapper::LogError("Spawn Location is invalid.");
    } else if (!places.emplace(lock.SpawnLocation, static_cast<int32_t>(lock.LockTime)).second) {
      LogWrapper::LogError("Spawn Location is already in the dictionary: " + lock.SpawnLocation);
    }
  }
  PlayerSave::Instance().CollectedSpawnPoint = std::move(places);
}

void TakeOver(const GetDroneSessionLimit_Response& answer) {
  PlayerSave& save = PlayerSave::Instance();
  if (answer.DroneSessionLimitMap) save.DroneSessionLimitPerEvent = *answer.DroneSessionLimitMap;
  if (answer.NbDroneEnd) save.NbDroneEnd = *answer.NbDroneEnd;
}

void TakeOver(const GetDinoRarityDailyCatch_Response& answer) {
  DinoRarityDailyCatchCache::Instance().SetDailyCatches(answer.DinoRarityDailyCatch);
  DinoRarityDailyCatchCache::Instance().SetWeeklyCatches(answer.DinoRarityWeeklyCatch);
}

void TakeOver(const RadarDinoFocussed_Response& answer) {
  for (const Ptr<Creature>& creature : answer.DiscoverList) {
    creature->Initialize();
    if (!creature->Data || !creature->Data->IsPlayable()) continue;
    PlayerSave::Instance().TryToDiscoverCreature(creature, false);
    EventDelegate::FireReloadRosterEvent();
  }
}

}  // namespace

const Setup DRONE_SCORES([](Engine::World& world) {
  DefineCommand<GetDroneHighScores_Request>(world, &TakeOver);
  DefineCommand<DroneGetSpawnLocationLockTime_Request>(world, &TakeOver);
  DefineCommand<GetDroneSessionLimit_Request>(world, &TakeOver);
  DefineCommand<GetDinoRarityDailyCatch_Request>(world, &TakeOver);
  DefineCommand<RadarDinoFocussed_Request>(world, &TakeOver);
  FetchAtStartUp<GetDroneHighScores_Request>(world);
  FetchAtStartUp<DroneGetSpawnLocationLockTime_Request>(world);
  FetchAtStartUp<GetDroneSessionLimit_Request>(world);
});

}  // namespace Zal
