// States that do little besides showing their scene.
#pragma once
#include "session/states/game_state_controller.h"

namespace Zal {

// The search for an opponent.
class MatchMaking_State2 : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;
  // Of all screens, so that nobody leaves while a match is being made.
  static void SetBlockUiInputs(bool blocked);

 private:
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;
};

// What the player's arena offers, over the main menu.
class ArenaInfo_State : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;

 private:
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;

  Engine::RoutineHandle _release;
};

// Shows creatures to those who make them.
class CreatureViewer_State : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;

 private:
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;
};

}  // namespace Zal
