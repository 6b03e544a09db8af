// Raid lobbies without waiting for others: opens one for any raid, fills it, and brings invitations.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowLobbyMenu(DebugMenu& menu);

}  // namespace Zal
