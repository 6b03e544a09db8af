// Brings the player into a raid's lobby, or refuses an invitation to one. He and his place are added to the request; the
// lobby itself is pushed to LobbyManager.
#pragma once
#include <functional>

#include "commands/raids/lobby_messages.h"

namespace Zal {

// The server may take the request, and still not let him in: then it says why.
void EnterLobby(LobbyCreateOrJoin_Request request, std::function<void()> whenTaken = nullptr);

}  // namespace Zal
