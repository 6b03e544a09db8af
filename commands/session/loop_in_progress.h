// Asks whether a battle or a lobby of the player is still running, as after a restart of the client. The
// answer comes as a push, and ends with EventDelegate::MatchResumed.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

class HaveLoopInProgress_Response : public Command_Response_Results {};

class HaveLoopInProgress_Request : public SfcRequestFor<HaveLoopInProgress_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsCatchingUp = false;  // within the battle that is asked about
};

class HaveLoopInProgressReceived_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  std::string LoopUUID;
  std::string LoopType;
  std::string HaveMatchResult;
  OrvexNet::GameServerMap RawLobby;  // in which the player is
  OrvexNet::GameServerMap RawMatchEndInfo;
  // The end of the match was missed, and is shown again.
  bool RecoveryMatchEnd = false;
};

}  // namespace Zal
