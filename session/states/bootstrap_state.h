// The loading screen on which the game starts up.
#pragma once
#include "session/states/game_state_controller.h"

namespace Zal {

class Bootstrap_State : public AbstractState<GameStateController> {
 public:
  static constexpr const char* BOOTSTRAP_SCENE = "Bootstrap";
  using AbstractState::AbstractState;

 private:
  void OnEnter() override;
  void OnExit() override;
  void OnPostprocessExit() override;
};

}  // namespace Zal
