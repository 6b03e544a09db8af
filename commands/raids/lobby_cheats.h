// By this, developers fill their raid lobby with computer players. Other servers refuse it.
#pragma once
#include "commands/raids/lobby_messages.h"

namespace Zal {

class CheatLobbyFill_Response : public Command_Response_Results {};
class CheatLobbyFill_Request : public LobbyRequest<CheatLobbyFill_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> LobbyCreatureID;  // whom they bring: species of the developer's own creatures
};

}  // namespace Zal
