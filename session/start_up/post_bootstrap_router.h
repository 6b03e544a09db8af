// Takes the player to where he plays on once a start-up has succeeded: back into his battle while it runs, or to the result
// of the one on the screen; else from the loading screen or the battle to the main menu. Elsewhere he stays. Those who are
// new are led by the tutorial.
#pragma once
#include <functional>

#include "session/start_up/bootstrap_result.h"

namespace Zal {

struct PostBootstrapRouter {
  static void Route(const BootstrapResult& result);

  // New players are led through their first steps before they go on by themselves. The folder that has the tutorial says how.
  static inline std::function<void(bool isInBattle, std::function<void()> goOn)> Lead;
  // Whether the battle on the screen is one that the player sees again, of which the server knows nothing.
  static inline std::function<bool()> IsWatching;

 private:
  static void PostTutorialLogic(const BootstrapResult& result);
  static void JoinMatchInProgress();
  static void GoToMainMenu();
};

}  // namespace Zal
