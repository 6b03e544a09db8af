// The search for an opponent.
#pragma once
#include "session/states/game_state_controller.h"

namespace Zal {

class MatchMaking_State2 : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;

 private:
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;
};

}  // namespace Zal
