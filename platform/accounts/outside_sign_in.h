// Signs the player in to his accounts at other services (session/login/outside_accounts.h). Whoever did so with an older version
// of the game may have to do it anew: when the game has moved to another company, its players have other names there.
#pragma once
#include <string>

#include "engine/core/ptr.h"
#include "net/runtime/stepped_task.h"

namespace Zal {

// Does nothing for who is signed in there already.
Engine::Ptr<OrvexNet::SteppedTask> SignInAt(std::string service);
void SignOutOfOldApple();

}  // namespace Zal
