// Where the tokens of social networks are kept away from the game server, its web services exchange them for an id, which
// it gets instead.
#pragma once
#include <string>

#include "engine/tasks/task.h"

namespace Zal {

// Empty when the server wants the token itself. Fails with a NetworkException when it doesn't take the exchange.
Engine::Task<std::string> ExchangeForCookie(std::string credentialId, std::string credentialToken);

}  // namespace Zal
