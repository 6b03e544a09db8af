// Ends the session, and has the player load the game anew.
#pragma once
#include "session/login/login_manager.h"

namespace Zal {

// The player sees something else than the server has, and is told.
void EndSessionAndReload(ReloadReason reason);

}  // namespace Zal
