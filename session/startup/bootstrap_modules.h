// The two kinds of start-up, each with its modules in the order in which they run. A new module joins them in
// the .cpp.
#pragma once
#include "session/startup/user_bootstrap.h"

namespace Zal {

// Brings the client from nothing to a session.
Ptr<UserBootstrap> FullBootstrap();
// Brings a game that was playing already back to its session.
Ptr<UserBootstrap> DefaultBootstrap();

}  // namespace Zal
