#include "session/startup/post_bootstrap_router.h"

#include "core/logging/log_wrapper.h"
#include "session/login/login_manager.h"
#include "session/states/game_state_controller.h"

namespace Zal {

void PostBootstrapRouter::Route(const BootstrapResult&) {
  static bool isLanguageSet = false;
  if (!std::exchange(isLanguageSet, true)) LoginManager::SaveLastLanguage();
  GoToMainMenu();
}

void PostBootstrapRouter::GoToMainMenu() {
  LogWrapper::Log(" PostBootstrapRouter.GoToMainMenu");
  GameStateController& states = GameStateController::Instance();
  if (states.IsInCurrentState(GameState::Battle) || states.IsInCurrentState(GameState::Bootstrap))
    states.ChangeState(GameState::MainMenu);
}

}  // namespace Zal
