// Brings the player into a raid's lobby, or refuses an invitation to one. He and his place are added to the request; the
// lobby itself is pushed to LobbyManager.
#pragma once
#include "commands/raids/lobby_messages.h"

namespace Zal {

void EnterLobby(LobbyCreateOrJoin_Request request);

}  // namespace Zal
