// Shows creatures to those who make them.
#pragma once
#include "session/states/game_state_controller.h"

namespace Zal {

class CreatureViewer_State : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;

 private:
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;
};

}  // namespace Zal
