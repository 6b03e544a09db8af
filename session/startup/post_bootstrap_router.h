// Takes the player to where he plays on once a start-up has succeeded.
#pragma once
#include "session/startup/bootstrap_result.h"

namespace Zal {

struct PostBootstrapRouter {
  static void Route(const BootstrapResult& result);

 private:
  static void GoToMainMenu();
};

}  // namespace Zal
