// The first step towards an opponent: the server says how strong the player counts in the match controller's mode. Whoever
// starts a search sets that mode, and then calls
//
//   AskForMatchmaking();
//
// The page of battles goes on with the search (EventDelegate::StartMatchmakingWithServerScore).
#pragma once
#include "ui/shell/input_block.h"

namespace Zal {

// No screen takes input until the search has begun. Whoever can't begin it ends the wait: world.Get<MatchmakingWait>() = {}
struct MatchmakingWait {
  InputBlock Block;
};
void AskForMatchmaking();

}  // namespace Zal
