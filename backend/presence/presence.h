// The server that tells players who of their friends and their alliance is there, and what he does.
#pragma once
#include "backend/framework/side_server.h"

namespace Backend {

CommandTable PresenceCommands();

}  // namespace Backend
