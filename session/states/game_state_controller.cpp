#include "session/states/game_state_controller.h"

#include <array>

#include "core/device/low_memory_handler.h"
#include "events/game_state_events.h"
#include "session/states/battle_state.h"
#include "session/states/bootstrap_state.h"
#include "session/states/character_sheet_state.h"
#include "session/states/drone_state.h"
#include "session/states/intersection_state.h"
#include "session/states/main_menu_state.h"
#include "session/states/node_map_states.h"
#include "session/states/sanctuary_state.h"
#include "session/states/small_states.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.GameState.Controller");

// The class of each state, in the order of GameState. One without a class has no scenes, either.
constexpr std::array<const char*, 17> STATES = {"None",
                                                "Bootstrap_State",
                                                "MainMenu_State",
                                                "CharacterSheet_State",
                                                "Drone_State",
                                                "MatchMaking_State2",
                                                "Battle_State",
                                                "CreatureViewer_State",
                                                "ArenaInfo_State",
                                                "VaVezerode_State",
                                                "Sanctuary_State",
                                                "CampaignMap_State",
                                                "Intersection_State",
                                                "TourMap_State",
                                                "IsleOfTrial_State",
                                                "Iot_Drone_State",
                                                ""};

const char* NameOf(GameState state) {
  const auto number = static_cast<size_t>(state);
  return number < STATES.size() ? STATES[number] : "";
}

bool UsesIntersection(const Parameters& parameters) {
  return parameters.getParam<bool>(GameStateController::USE_INTERSECTION_SCENE) &&
         LowMemoryHandler::IsValid() && LowMemoryHandler::Instance().IsInSingleSceneMode();
}

}  // namespace

template <class... States>
void GameStateController::AddStates() {
  (_stateMachine.AddState(New<States>(*this)), ...);
}

void GameStateController::OnCreated() {
  _sceneController = std::make_unique<CSceneController>(GetWorld().Scenes);
  AddStates<Bootstrap_State, MainMenu_State, CharacterSheet_State, MatchMaking_State2, CreatureViewer_State,
            ArenaInfo_State, CampaignMap_State, Intersection_State, TourMap_State, IsleOfTrial_State,
            Drone_State, Iot_Drone_State, Battle_State, Sanctuary_State>();
}

void GameStateController::OnEnabled() {
  _listeners.Add(EventDelegate::SceneSelected,
                 [this](Zal::MainMenuScene scene, bool, const std::string&) { MainMenuScene = scene; });
}

bool GameStateController::IsInNodeMapState() const {
  return _currentState == GameState::CampaignMap || _currentState == GameState::TourMap ||
         _currentState == GameState::IsleOfTrial;
}

Ptr<Parameters> GameStateController::WithOrigin(const Ptr<Parameters>& parameters) const {
  const auto copy = New<Parameters>(parameters);
  copy->addParam(FROM, static_cast<int32_t>(_currentState));
  return copy;
}

void GameStateController::ChangeState(GameState desiredState, const Ptr<Parameters>& parameters) {
  if (_stateMachine.GetCurrentStateType() == NameOf(desiredState)) return;
  EventDelegate::GameStateChangeTriggered(_currentState, desiredState);
  _desiredState = desiredState;
  if (desiredState != GameState::MainMenu) MainMenuScene = Zal::MainMenuScene::Unknown;
  try {
    SetState(desiredState, WithOrigin(parameters));
  } catch (...) {
    Logger.LogError(Engine::Describe(std::current_exception()));
  }
  _currentState = std::exchange(_desiredState, GameState::None);
}

void GameStateController::SetState(GameState desiredState, const Ptr<Parameters>& parameters) {
  if (UsesIntersection(*parameters)) {
    _stateMachine.SetState(NameOf(GameState::Intersection), parameters);
    _isInIntersection = true;
    _previousState = _currentState;
    return;
  }
  _stateMachine.SetState(NameOf(desiredState), parameters);
  if (!std::exchange(_isInIntersection, false)) _previousState = _currentState;
}

void GameStateController::ReloadState(const Ptr<Parameters>& parameters) {
  _desiredState = _currentState;
  _stateMachine.ReloadState(WithOrigin(parameters));
  _desiredState = GameState::None;
}

}  // namespace Zal
