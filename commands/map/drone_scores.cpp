#include "commands/map/drone_scores.h"

#include "base/values/text.h"
#include "commands/map/geo_parameters.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/collection_events.h"
#include "events/drone_events.h"
#include "events/map_events.h"
#include "session/player/player_save.h"

namespace Zal {

using Keys = GeoInputCommandParameters;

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

void GetDroneHighScores_Dispatcher::CommandCallBack(const Ptr<GetDroneHighScores_Response>& response) {
  DroneScoreSave::Scores scores;
  if (HasSucceeded(response) && response->HighScoresMap) {
    for (const auto& [species, score] : *response->HighScoresMap) scores[species] = score;
    PlayerSave::Instance().Get<DroneScoreSave>().ReplaceScores(scores);
  } else if (response) {
    LogResult(CommandId, response->Result);
  }
  EventDelegate::FireDroneHighScoresMapRetrieved(scores);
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

void DroneGetSpawnLocationLockTime_Dispatcher::CommandCallBack(
    const Ptr<DroneGetSpawnLocationLockTime_Response>& response) {
  if (HasSucceeded(response) && response->SpawnLocation_LockTime) {
    std::unordered_map<std::string, int32_t> places;
    for (const SpawnLocationLockTime& lock : *response->SpawnLocation_LockTime) {
      if (lock.SpawnLocation.empty()) {
        LogWrapper::LogError("Spawn Location is invalid.");
      } else if (!places.emplace(lock.SpawnLocation, static_cast<int32_t>(lock.LockTime)).second) {
        LogWrapper::LogError("Spawn Location is already in the dictionary: " + lock.SpawnLocation);
      }
    }
    PlayerSave::Instance().CollectedSpawnPoint = std::move(places);
  }
  EventDelegate::FireDroneLockTimeRetrieved(response);
}

void GetDroneSessionLimit_Response::Describe(Fields& fields) {
  fields("dsl", DroneSessionLimitMap, Optional{});
  fields("nde", NbDroneEnd, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetDroneSessionLimit_Dispatcher::CommandCallBack(const Ptr<GetDroneSessionLimit_Response>& response) {
  if (HasSucceeded(response)) {
    PlayerSave& save = PlayerSave::Instance();
    if (response->DroneSessionLimitMap) save.DroneSessionLimitPerEvent = *response->DroneSessionLimitMap;
    if (response->NbDroneEnd) save.NbDroneEnd = *response->NbDroneEnd;
  }
  EventDelegate::FireDroneSessionLimitRetrieved(response);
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

void GetDinoRarityDailyCatch_Dispatcher::Fill(GetDinoRarityDailyCatch_Request& request) {
  const Parameters& arguments = Arguments();
  if (!arguments.hasParam(Keys::LATITUDE) || !arguments.hasParam(Keys::LONGITUDE)) return;
  request.Latitude = Orvex::ToText(arguments.getParam<double>(Keys::LATITUDE));
  request.Longitude = Orvex::ToText(arguments.getParam<double>(Keys::LONGITUDE));
}

void GetDinoRarityDailyCatch_Dispatcher::CommandCallBack(
    const Ptr<GetDinoRarityDailyCatch_Response>& response) {
  if (!HasSucceeded(response)) return;
  DinoRarityDailyCatchCache::Instance().SetDailyCatches(response->DinoRarityDailyCatch);
  DinoRarityDailyCatchCache::Instance().SetWeeklyCatches(response->DinoRarityWeeklyCatch);
  EventDelegate::FireDinoRarityDailyCatchRetrieved(response);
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

void RadarDinoFocussed_Dispatcher::Fill(RadarDinoFocussed_Request& request) {
  request.CreatureId = Arguments().getParam<std::string>(Keys::CREATUREID);
}

void RadarDinoFocussed_Dispatcher::CommandCallBack(const Ptr<RadarDinoFocussed_Response>& response) {
  const bool isOk = HasSucceeded(response);
  if (isOk) {
    for (const Ptr<Creature>& creature : response->DiscoverList) {
      creature->Initialize();
      if (!creature->Data || !creature->Data->IsPlayable()) continue;
      PlayerSave::Instance().TryToDiscoverCreature(creature, false);
      EventDelegate::FireReloadRosterEvent();
    }
  }
  if (const auto callback = Arguments().getParam<std::function<void(bool)>>(Keys::CALLBACK)) callback(isOk);
}

}  // namespace Zal
