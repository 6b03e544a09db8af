#include "commands/raids/lobby_cheats.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<CheatLobbyFill_Request> FILL(CommandIds::LOBBY_CHEAT_FILL);

}  // namespace

void CheatLobbyFill_Request::Describe(Fields& fields) {
  fields("cheatcrea", LobbyCreatureID);
  LobbyRequest::Describe(fields);
}

}  // namespace Zal
