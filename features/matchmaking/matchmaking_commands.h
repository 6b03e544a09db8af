// The first step towards an opponent: the server says how strong the player counts in the match controller's mode. Whoever
// starts a search sets that mode, and then calls
//
//   AskForMatchmaking();
//
// The page of battles goes on with the search (EventDelegate::StartMatchmakingWithServerScore).
#pragma once

namespace Zal {

// No input is taken until the search has begun, or can't begin.
void AskForMatchmaking();

}  // namespace Zal
