#include "session/states/game_state_controller.h"

#include "events/game_state_events.h"

namespace Zal {

void GameStateController::ChangeState(GameState desiredState, const Engine::Ptr<Parameters>&) {
  if (desiredState == _currentState) return;
  EventDelegate::GameStateChangeTriggered(_currentState, desiredState);
  _currentState = desiredState;
}

}  // namespace Zal
