#include "map/drone/drone_answers.h"

#include "commands/framework/define_command.h"
#include "commands/map/drone_messages.h"
#include "commands/map/drone_scores.h"
#include "core/logging/log_wrapper.h"
#include "core/setup/setup.h"
#include "data/framework/running_game.h"
#include "events/drone_events.h"
#include "events/map_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

// --- What the server remembers

DroneScoreSave::Scores ScoresIn(const GetDroneHighScores_Response& answer) {
  DroneScoreSave::Scores scores;
  if (answer.HighScoresMap)
    for (const auto& [species, score] : *answer.HighScoresMap) scores[species] = score;
  return scores;
}

void TakeOver(const GetDroneHighScores_Response& answer) {
  if (answer.HighScoresMap) PlayerSave::Instance().Get<DroneScoreSave>().ReplaceScores(ScoresIn(answer));
}

void TellScores(const Ptr<GetDroneHighScores_Response>& answer) {
  EventDelegate::FireDroneHighScoresMapRetrieved(HasSucceeded(answer) ? ScoresIn(*answer)
                                                                      : DroneScoreSave::Scores());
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

// --- A game

void TakeOverTotals(std::vector<TypeAmount> totals, int64_t missedDarts) {
  LeaveOutMissedDarts(totals, missedDarts);
  if (!totals.empty()) ResourceManager::Instance().SetCurrencies(totals);
}

void TakeOver(const DroneStartVerified_Response& verdict) {
  auto& last = Engine::World::Current().Get<LastDroneStart>();
  last.Answer = DroneStartResult::GetConst(verdict.AnswerConst);
  LogWrapper::Log("Drone start with this answer : " + last.Answer);
  if (verdict.Result == CommandResults::OK || std::exchange(last.HasReloadedMap, true)) return;
  // The places that the map knows aren't the server's.
  RunningGame::Current().ResetPlayableLocations();
  EventDelegate::ReloadMap();
}

// Whoever has played shows the rewards. The place is empty also when the game was closed during the hunt.
void TakeOver(const DroneCompleted_Request& won, const DroneCompleted_Response& answer) {
  PlayerSave& save = PlayerSave::Instance();
  if (answer.SaveLockTime) save.CollectedSpawnPoint[won.SpawnLocation] = won.LockTime;
  save.TryToDiscoverCreatures(answer.DiscoverList, true);
  TakeOverTotals(answer.Modified_Resources, answer.TotalMissedResourceDarts);
  if (answer.DroneSessionLimit) save.DroneSessionLimitPerEvent = *answer.DroneSessionLimit;
  if (answer.NbDroneEnd) save.NbDroneEnd = *answer.NbDroneEnd;
  if (answer.DroneHighScore)
    save.Get<DroneScoreSave>().UpdateCreatureHighScore(answer.CreatureId, *answer.DroneHighScore);
}

void TakeOver(const DroneExited_Response& answer) {
  TakeOverTotals(answer.Modified_Resources, answer.TotalMissedResourceDarts);
}

}  // namespace

const Setup DRONE_ANSWERS([](Engine::World& world) {
  DefineCommand<GetDroneHighScores_Request>(world, &TakeOver);
  RaiseWithAnswers<GetDroneHighScores_Request>(world, &TellScores);
  DefineCommand<DroneGetSpawnLocationLockTime_Request>(world, &TakeOver);
  RaiseWithAnswers<DroneGetSpawnLocationLockTime_Request>(world, &EventDelegate::FireDroneLockTimeRetrieved);
  DefineCommand<GetDroneSessionLimit_Request>(world, &TakeOver);
  RaiseWithAnswers<GetDroneSessionLimit_Request>(world, &EventDelegate::FireDroneSessionLimitRetrieved);
  FetchAtStartUp<GetDroneHighScores_Request>(world);
  FetchAtStartUp<DroneGetSpawnLocationLockTime_Request>(world);
  FetchAtStartUp<GetDroneSessionLimit_Request>(world);
  DefineCommand<DroneStart_Request>(world, {.Refused = Refusal::Explained});
  DefinePush<DroneStartVerified_Response>(world, &TakeOver);
  DefineCommand<DroneCompleted_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefineCommand<DroneExited_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  RaiseWithAnswers<DroneExited_Request>(world, [](const Ptr<DroneExited_Response>& answer) {
    EventDelegate::OnDroneExited(answer->Modified_Resources);
  });
});

}  // namespace Zal
