// A visit to a sanctuary: its world by day or by night, and over it what the player sees of the enclosures.
#pragma once
#include "session/states/game_state_controller.h"

namespace Zal {

class Sanctuary_State : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;

 private:
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;
  void LinkScenes();

  std::string _environment;  // the scene of the present visit
};

}  // namespace Zal
