// How a start-up ended: without an error the player has a session, and perhaps a battle to go back to.
#pragma once
#include "battle/forward.h"
#include "session/start_up/bootstrap_error.h"

namespace Zal {

struct BootstrapResult {
  bool Success() const { return !Error; }

  Engine::Ptr<IBootstrapError> Error;
  bool HasMatchInProgress = false;
  // Of a battle that ended while the player was away, or none.
  Engine::Ptr<MatchUpdate_MatchEnded> MatchEndedInfo;
};

}  // namespace Zal
