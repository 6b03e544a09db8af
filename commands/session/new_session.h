// Tells the server that the player begins to play, at the start or after a break, and learns how often he
// did. Ends with EventDelegate::onNewSessionResponse.
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

class NewSession_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int64_t SessionCount = 0;
};

class NewSession_Request : public SfcRequestFor<NewSession_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t SessionTime = 0;  // milliseconds of server time
};

class NewSession_Dispatcher : public NetworkCommand<NewSession_Request> {
 public:
  explicit NewSession_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::NEW_SESSION) {}

 protected:
  void Fill(NewSession_Request& request) override { request.SessionTime = Services().GetServerTime(); }
  void CommandCallBack(const Ptr<NewSession_Response>& response) override;
};

}  // namespace Zal
