// Asks whether a battle or a lobby of the player is still running, as after a restart of the client. The
// answer comes as a push, and ends with EventDelegate::MatchResumed.
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

class HaveLoopInProgress_Response : public Command_Response_Results {};

class HaveLoopInProgress_Request : public SfcRequestFor<HaveLoopInProgress_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsCatchingUp = false;  // within the battle that is asked about
};

class HaveLoopInProgress_Dispatcher : public NetworkCommand<HaveLoopInProgress_Request> {
 public:
  explicit HaveLoopInProgress_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::HAVE_LOOP_IN_PROGRESS) {}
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

class HaveLoopInProgressReceived_Dispatcher : public PushedCommand<HaveLoopInProgressReceived_Response> {
 public:
  explicit HaveLoopInProgressReceived_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::HAVE_LOOP_IN_PROGRESS_RECEIVED) {}

 protected:
  void CommandCallBack(const Ptr<HaveLoopInProgressReceived_Response>& event) override;
};

}  // namespace Zal
