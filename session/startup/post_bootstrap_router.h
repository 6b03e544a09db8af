// Takes the player to where he plays on once a start-up has succeeded: back into his battle while it runs, else to the
// main menu.
#pragma once
#include "session/startup/bootstrap_result.h"

namespace Zal {

struct PostBootstrapRouter {
  static void Route(const BootstrapResult& result);

 private:
  static void JoinMatchInProgress();
  static void GoToMainMenu();
};

}  // namespace Zal
