#include "session/states/main_menu_state.h"

#include "engine/scene/world.h"
#include "events/game_state_events.h"
#include "ui/main_menu/main_menu_scene_manager.h"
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

MainMenu_State::MainMenu_State(GameStateController& owner) : AbstractState(owner) {
  _sequencer.MainMenuSequenceDone.Add([this] { _sequencer.Reset(); });
}

void MainMenu_State::OnEnter() {
  LogWrapper::Log("MainMenu_State.OnEnter()");
  CSceneController& scenes = _owner.SceneController();
  if (scenes.IsSceneLoaded(SCENE)) return OnStateReady();
  _sequencer.SetupStateMachine(
      static_cast<GameState>(_parameters->getParam<int32_t>(GameStateController::FROM)));
  scenes.LoadSceneAsync(SCENE, Engine::LoadMode::Single, [this](bool success, const std::string&) {
    if (success && IsEntered()) LoadPages();
  });
}

bool MainMenu_State::IsEntered() const { return _owner.IsInCurrentState(GameState::MainMenu); }

void MainMenu_State::LoadPages() {
  if (!MainMenuSceneManager::IsValid()) return OnStateReady();
  MainMenuSceneManager& pages = MainMenuSceneManager::Instance();
  const auto whenLoaded = [this] {
    if (IsEntered()) OnStateReady();
  };
  if (pages.IsInSingleSceneMode()) {
    pages.LoadSingleMenu(pages.CurrentPage(), whenLoaded);
  } else {
    pages.LoadAllMenus(whenLoaded);
  }
}

void MainMenu_State::OnStateReady() {
  LogWrapper::Log("MainMenu_State.OnStateReady() All scenes loaded");
  if (LoadingScreenManager::IsValid()) LoadingScreenManager::Instance().CloseLoadingScreen();
  _sequencer.Start();
  EventDelegate::OnMainMenuEntered();
}

void MainMenu_State::OnExit() {
  LogWrapper::Log("MainMenu_State.OnExit()");
  if (ReplacesMainMenu(_owner.GetNextState())) _owner.SceneController().UnloadScene(SCENE);
}

}  // namespace Zal
