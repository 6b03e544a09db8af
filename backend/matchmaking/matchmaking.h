// The server for matchmaking: players look for opponents there as they do at the game's, and wait in a queue of their own to
// hear whom their group could join.
#pragma once
#include "backend/framework/command_table.h"
#include "net/services/matchmaking_messages.h"

namespace Backend {

CommandTable MatchmakingCommands();

// False for somebody who has no queue.
bool TellQueue(World& world, int64_t account, const OrvexNet::MatchmakingOfflineAnswerReceived& answer);

}  // namespace Backend
