// The first step towards an opponent: the server says how strong the player counts in the match controller's mode. Whoever
// starts a search sets that mode, and then calls
//
//   AskForMatchmaking();
//
// The screen that searches opens with the answer.
#pragma once
#include "core/params/parameters.h"
#include "ui/shell/input_block.h"

namespace Zal {

// No screen takes input until the search has begun. Whoever can't begin it ends the wait: world.Get<MatchmakingWait>() = {}
struct MatchmakingWait {
  InputBlock Block;
};
void AskForMatchmaking();
// Who knows already whom he looks for needn't ask. The arguments are those of MatchMakingMain.
void OpenSearch(const Engine::Ptr<Parameters>& search);

}  // namespace Zal
