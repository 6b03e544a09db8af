#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/map/drone_scores.h"
#include "core/logging/log_wrapper.h"
#include "core/setup/definitions.h"
#include "map/drone/drone_music.h"
#include "map/drone/drone_scene.h"
#include "map/drone/drone_state.h"
#include "map/drone/drone_ui_controller.h"
#include "map/drone/isle_drone_ui_controller.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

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

}  // namespace

const Setup DRONE_GAME([](Engine::World& world) {
  DefineCommand<GetDroneHighScores_Request>(world, &TakeOver);
  DefineCommand<DroneGetSpawnLocationLockTime_Request>(world, &TakeOver);
  DefineCommand<GetDroneSessionLimit_Request>(world, &TakeOver);
  FetchAtStartUp<GetDroneHighScores_Request>(world);
  FetchAtStartUp<DroneGetSpawnLocationLockTime_Request>(world);
  FetchAtStartUp<GetDroneSessionLimit_Request>(world);
  DefineGameState<Drone_State>(world, GameState::Drone);
  DefineGameState<Iot_Drone_State>(world, GameState::IotDrone);
  DefineScene<DroneScene, DroneMusic>(world, DroneScene::SCENE);
  DefineScene<DroneUiController>(world, DroneUiController::SCENE);
  DefineScene<IsleDroneScene, DroneMusic>(world, IsleDroneScene::SCENE);
  DefineScene<IsleDroneUiController>(world, IsleDroneUiController::SCENE);
});

}  // namespace Zal
