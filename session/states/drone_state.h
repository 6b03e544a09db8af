// The game with the drone: its world, and over it what the player sees of the game.
#pragma once
#include "session/states/game_state_controller.h"

namespace Zal {

class Drone_State : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;

 private:
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;
};

}  // namespace Zal
