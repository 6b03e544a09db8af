// For when the player sees something else than the server has: ends the session, tells him, and loads the game anew.
#pragma once
#include "session/login/login_manager.h"

namespace Zal {

void EndSessionAndReload(ReloadReason reason);

}  // namespace Zal
