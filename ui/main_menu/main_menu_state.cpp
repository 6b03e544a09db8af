#include "ui/main_menu/main_menu_state.h"

#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "session/states/state_trace.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/main_menu_step.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

// Trial isles take its place by themselves. All others lie over the main menu, which stays.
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
  _sequencer.IsLeaving = [this] { return ReplacesMainMenu(_owner.GetNextState()); };
  _sequencer.MainMenuSequenceDone.Add({this, &MainMenu_State::OnMainSequenceOver});
  _listeners.Add(EventDelegate::FTUECompleteUpdatedEvent,
                 [this](bool isComplete) { _hasCompletedTutorial = isComplete; });
}

void MainMenu_State::OnUpdate() {
  if (_isSequenceDue) StartSequence();
  _sequencer.Update();
  const MainMenuSteps& steps = _owner.GetWorld().Get<MainMenuSteps>();
  if (steps.IsPlayerLed() || !_isReadyToStartMainSequencer) return;
  if (std::exchange(_hasCompletedTutorial, false) || steps.IsResultDue()) {
    _sequencer.SetupStateMachine();
    StartSequence();
  } else if (!MainMenuSequencer::IsUnderWay() && steps.IsLinkDue()) {
    _sequencer.SetupForLink();
    StartSequence();
  }
}

void MainMenu_State::OnEnter() {
  LogWrapper::Log("MainMenu_State.OnEnter()");
  CSceneController& scenes = _owner.SceneController();
  if (scenes.IsSceneLoaded(SCENE)) return OnStateReady();
  _isReadyToStartMainSequencer = false;
  _sequencer.SetupStateMachine(static_cast<GameState>(_parameters->getParam(GameStateController::FROM)));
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
  StateTrace::Stop(GameState::MainMenu);
  _isReadyToStartMainSequencer = true;
  StartSequence();
  EventDelegate::OnMainMenuEntered();
}

void MainMenu_State::StartSequence() {
  if (LoadingScreenManager::IsValid()) LoadingScreenManager::Instance().CloseLoadingScreen();
  // On a new device, the system first asks whether the game may know where he is.
  _isSequenceDue = _owner.GetWorld().Get<Engine::Device>().Questions.Current() != nullptr;
  if (!_isSequenceDue) _sequencer.Start();
}

void MainMenu_State::OnMainSequenceOver() { _sequencer.Reset(); }

std::vector<std::string> MainMenu_State::GetBundlesToLoad() {
  return {"creaturecard",
          "appshop",
          "appcommon",
          "appmissions",
          "appreward",
          "global",
          "scene_appcommonscenesbattle",
          "scene_appcommonscenesmainmenu",
          "scene_appcommonscenesmap",
          "scene_appcommonscenesmatchmaking",
          "scene_appcommonscenesmessagecenter",
          "scene_appcommonscenesroster",
          "scene_appcommonscenesshop",
          "scene_appcommonscenesguild",
          "scene_appcommonscenesnewscenter",
          "scene_appcommonscenesintersection",
          "scene_appradarscenesradar",
          "scene_apparenainfoscenesarenainfo",
          "appvippopup",
          "events",
          "pvechallenge",
          "appsocial",
          "tutorial",
          "appwarning",
          "guildicons",
          "appinventory"};
}

void MainMenu_State::OnExit() {
  LogWrapper::Log("MainMenu_State.OnExit()");
  _isSequenceDue = false;
  if (!ReplacesMainMenu(_owner.GetNextState())) return;
  _sequencer.Leave();
  _owner.SceneController().UnloadScene(SCENE);
}

}  // namespace Zal
