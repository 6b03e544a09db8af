// The main menu, from which the player goes everywhere else. Its scene is built by MainMenuScreen, and its
// pages are loaded by MainMenuSceneManager.
#pragma once
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_sequencer.h"

namespace Zal {

class MainMenu_State : public AbstractState<GameStateController> {
 public:
  static constexpr const char* SCENE = GameStateController::MAIN_MENU_SCENE;
  explicit MainMenu_State(GameStateController& owner);

 private:
  void OnEnter() override;
  void OnUpdate() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;
  bool IsEntered() const;
  void LoadPages();
  void OnStateReady();
  void StartSequence();
  void OnMainSequenceOver();

  // What happens by itself once the player is there.
  MainMenuSequencer _sequencer;
  bool _isReadyToStartMainSequencer = false;
  bool _hasCompletedTutorial = false;  // and is still to see what all others see first
  bool _isSequenceDue = false;         // once the system has its answer
  Engine::Listeners _listeners;
};

}  // namespace Zal
