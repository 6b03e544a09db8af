#include "session/states/main_menu_state.h"

#include "events/game_state_events.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

// All others lie over the main menu, which stays.
bool ReplacesMainMenu(GameState state) {
  switch (state) {
    case GameState::Bootstrap:
    case GameState::Drone:
    case GameState::MatchMaking:
    case GameState::Battle:
    case GameState::CreatureViewer:
    case GameState::Sanctuary:
      return true;
    default:
      return false;
  }
}

}  // namespace

void MainMenu_State::OnEnter() {
  LogWrapper::Log("MainMenu_State.OnEnter()");
  CSceneController& scenes = _owner.SceneController();
  if (scenes.IsSceneLoaded(SCENE)) return OnStateReady();
  scenes.LoadSceneAsync(SCENE, Engine::LoadMode::Single, [this](bool success, const std::string&) {
    if (success && _owner.IsInCurrentState(GameState::MainMenu)) OnStateReady();
  });
}

void MainMenu_State::OnStateReady() {
  LogWrapper::Log("MainMenu_State.OnStateReady() All scenes loaded");
  if (LoadingScreenManager::IsValid()) LoadingScreenManager::Instance().CloseLoadingScreen();
  EventDelegate::OnMainMenuEntered();
}

void MainMenu_State::OnExit() {
  LogWrapper::Log("MainMenu_State.OnExit()");
  if (ReplacesMainMenu(_owner.GetNextState())) _owner.SceneController().UnloadScene(SCENE);
}

}  // namespace Zal
