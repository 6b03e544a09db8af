// The ladder of arenas, over the main menu.
#pragma once
#include "session/states/game_state_controller.h"

namespace Zal {

class ArenaInfo_State : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;

 private:
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;

  Engine::RoutineHandle _release;
};

}  // namespace Zal
