// Tells the server that the player has seen a creature in his own surroundings, so that he isn't invited to try it
// again.
#pragma once
#include "commands/framework/messages.h"
#include "commands/player/player_status.h"

namespace Zal {

class PlayerTriedAR_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::PlayerStatus> PlayerStatus;
};

class PlayerTriedAR_Request : public CriticalRequest<PlayerTriedAR_Response> {
 public:
  void Describe(Fields& fields) override;
  bool PlayerTriedAR = false;
};

}  // namespace Zal
