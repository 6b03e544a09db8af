// Knows in which part of the game the player is, and takes him to others. Main thread only.
#pragma once
#include "core/params/parameters.h"
#include "core/singleton/component_singleton.h"
#include "session/game_state.h"

namespace Zal {

class GameStateController : public ComponentSingleton<GameStateController> {
 public:
  GameState GetState() const { return _currentState; }
  bool IsInCurrentState(GameState state) const { return _currentState == state; }

  // Nothing happens when the player is there already.
  void ChangeState(GameState desiredState, const Engine::Ptr<Parameters>& parameters = nullptr);
  static void GoToBootstrap() { Instance().ChangeState(GameState::Bootstrap); }

 private:
  GameState _currentState = GameState::None;
};

}  // namespace Zal
