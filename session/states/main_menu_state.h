// The main menu, from which the player goes everywhere else. Its scene is built by MainMenuScreen, and its
// pages are loaded by MainMenuSceneManager. The state to copy for a new one.
#pragma once
#include "session/states/game_state_controller.h"

namespace Zal {

class MainMenu_State : public AbstractState<GameStateController> {
 public:
  static constexpr const char* SCENE = "MainMenu";
  using AbstractState::AbstractState;

 private:
  void OnEnter() override;
  void OnExit() override;
  bool IsEntered() const;
  void LoadPages();
  void OnStateReady();
};

}  // namespace Zal
