#include "session/states/drone_state.h"

#include "events/game_state_events.h"
#include "map/drone/drone_scene.h"
#include "map/drone/drone_ui_controller.h"

namespace Zal {

void Drone_State::OnEnter() {
  LogWrapper::Log("Drone_State.OnEnter()");
  CSceneController& scenes = _owner.SceneController();
  scenes.LoadSceneAsync(DroneScene::SCENE, Engine::LoadMode::Single,
                        [this, &scenes](bool success, const std::string&) {
                          if (!success) return;
                          scenes.LoadSceneAsync(DroneUiController::SCENE, Engine::LoadMode::Additive,
                                                [this](bool hasHud, const std::string&) {
                                                  if (hasHud && _owner.IsInCurrentState(GameState::Drone))
                                                    EventDelegate::OnDroneDoneLoading(_parameters);
                                                });
                        });
}

void Drone_State::OnExit() {
  LogWrapper::Log("Drone_State.OnExit()");
  _owner.SceneController().UnloadScene(DroneUiController::SCENE);
  _owner.SceneController().UnloadScene(DroneScene::SCENE);
}

std::vector<std::string> Drone_State::GetBundlesToLoad() {
  return {"drone", "scene_dronedronenew", "scene_dronedroneui", "creaturecard"};
}

}  // namespace Zal
