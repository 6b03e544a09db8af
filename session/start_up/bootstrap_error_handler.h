// Tells the player why the start-up failed, and lets him try again, update the game, or see how long he is
// banned.
#pragma once
#include "session/start_up/bootstrap_error.h"

namespace Zal {

struct BootstrapErrorHandler {
  // Throws ArgumentError for none. Kinds that nobody thought of are told as an error of the server.
  static void Handle(const Engine::Ptr<IBootstrapError>& error);
  // Whether it is known why nobody gets in, or this one player doesn't: another try alone won't help him.
  static bool IsMoreThanNoConnection(const Engine::Ptr<IBootstrapError>& error);
  // Where the player gets the new version.
  static void OpenStorePage();
};

}  // namespace Zal
