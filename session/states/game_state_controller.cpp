#include "session/states/game_state_controller.h"

#include "core/device/low_memory_handler.h"
#include "events/game_state_events.h"
#include "session/states/state_trace.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.GameState.Controller");

bool UsesIntersection(const Parameters& parameters) {
  return parameters.getParam(GameStateController::USE_INTERSECTION_SCENE) && LowMemoryHandler::IsValid() &&
         LowMemoryHandler::Instance().IsInSingleSceneMode();
}

}  // namespace

void GameStateController::OnCreated() {
  _sceneController = std::make_unique<CSceneController>(GetWorld().Scenes);
  for (const auto& [state, make] : GetWorld().Get<GameStates>().All) {
    const Ptr<MachineState> made = make(*this);
    _names[state] = made->Name();
    _stateMachine.AddState(made);
  }
}

std::string GameStateController::NameOf(GameState state) const {
  const auto place = _names.find(state);
  return place == _names.end() ? "" : place->second;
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
  if (_stateMachine.CurrentState() && _stateMachine.GetCurrentStateType() == NameOf(desiredState)) return;
  _desiredState = desiredState;
  // Whoever passes the intersection is on his way already.
  if (!_isInIntersection) EventDelegate::GameStateChangeTriggered(_currentState, desiredState);
  _desiredState = desiredState;  // what has closed may have led him elsewhere first
  if (desiredState != GameState::MainMenu) MainMenuScene = Zal::MainMenuScene::Unknown;
  try {
    SetState(desiredState, WithOrigin(parameters));
  } catch (...) {
    Logger.LogError(Engine::Describe(std::current_exception()));
  }
  _currentState = std::exchange(_desiredState, GameState::None);
}

void GameStateController::SetState(GameState desiredState, const Ptr<Parameters>& parameters) {
  StateTrace::Start(desiredState, _currentState);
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
