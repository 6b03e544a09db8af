// Lines of a lobby that client and server know by more than their text.
#pragma once

namespace Zal::LobbyLines {

// Somebody has gone without a word.
inline constexpr const char* DISCONNECTED = "IDS_LOBBY_MSG2_PLAYER_DISCONNECTED";

}  // namespace Zal::LobbyLines
