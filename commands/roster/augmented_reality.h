// Tells the server that the player has seen a creature in his own surroundings, so that he isn't invited to try it
// again.
#pragma once
#include "commands/framework/network_command.h"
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

class PlayerTriedAR_Dispatcher : public NetworkCommand<PlayerTriedAR_Request> {
 public:
  static constexpr const char* PLAYER_TRIED_AR_BUTTON = "ptar";  // bool

  explicit PlayerTriedAR_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_AR_INVITATION, {.Repeated = RepeatedAnswers::Handle}) {}

  static void Dispatch(bool playerHasTriedAR);

 protected:
  void Fill(PlayerTriedAR_Request& request) override;
  void CommandCallBack(const Ptr<PlayerTriedAR_Response>& response) override;
};

}  // namespace Zal
