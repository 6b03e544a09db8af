#include "map/drone/drone_state.h"

#include "events/game_state_events.h"
#include "events/session_events.h"
#include "map/drone/drone_scene.h"
#include "map/drone/drone_ui_controller.h"
#include "map/drone/isle_drone_ui_controller.h"
#include "session/states/state_trace.h"

namespace Zal {

namespace {

const LogLayer& LoggerOf(GameState state) {
  return LogHandler::GetLogger(state == GameState::Drone ? "ZAL.GameState.State.Drone"
                                                         : "ZAL.GameState.State.IotDrone");
}

}  // namespace

void DroneStateBase::OnEnter() {
  LoggerOf(Id()).LogInfo("Drone_State.OnEnter()");
  CSceneController& scenes = _owner.SceneController();
  const auto whenHudIsThere = [this](bool hasHud, const std::string&) {
    // The player may be elsewhere by now.
    if (!hasHud || !_owner.IsInCurrentState(Id())) return;
    StateTrace::Stop(Id());
    TellThatItIsThere();
  };
  scenes.LoadSceneAsync(SceneName(), Engine::LoadMode::Single,
                        [this, &scenes, whenHudIsThere](bool success, const std::string&) {
                          if (success)
                            scenes.LoadSceneAsync(UiSceneName(), Engine::LoadMode::Additive, whenHudIsThere);
                        });
}

void DroneStateBase::OnExit() {
  LoggerOf(Id()).LogInfo("Drone_State.OnExit()");
  _owner.SceneController().UnloadScene(UiSceneName());
  _owner.SceneController().UnloadScene(SceneName());
  // The game with the drone may not have got to its end.
  EventDelegate::FireShouldShowNetworkPopup(true);
}

std::vector<std::string> DroneStateBase::GetBundlesToLoad() {
  return {"drone", "scene_dronedronenew", "scene_dronedroneui", "creaturecard"};
}

const char* Drone_State::SceneName() const { return DroneScene::SCENE; }
const char* Drone_State::UiSceneName() const { return DroneUiController::SCENE; }
void Drone_State::TellThatItIsThere() const { EventDelegate::OnDroneDoneLoading(_parameters); }

const char* Iot_Drone_State::SceneName() const { return IsleDroneScene::SCENE; }
const char* Iot_Drone_State::UiSceneName() const { return IsleDroneUiController::SCENE; }
void Iot_Drone_State::TellThatItIsThere() const { EventDelegate::OnIotDroneDoneLoading(_parameters); }

}  // namespace Zal
