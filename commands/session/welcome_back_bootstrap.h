// Has the server prepare what returning players get. Ends with EventDelegate::WelcomeBackBootstrapDone,
// whatever the server says: the start-up goes on.
#pragma once
#include "commands/framework/command_ids.h"
#include "commands/framework/network_command.h"

namespace Zal {

class WelcomeBackBootstrap_Response : public Command_Response_Results {};

class WelcomeBackBootstrap_Request : public CriticalRequest<WelcomeBackBootstrap_Response> {
 public:
  // Stands in the .cpp, so that whoever uses the class is linked with its declaration.
  WelcomeBackBootstrap_Request();
};

class WelcomeBackBootstrap_Dispatcher : public NetworkCommand<WelcomeBackBootstrap_Request> {
 public:
  explicit WelcomeBackBootstrap_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::WELCOMEBACK_BOOTSTRAP, {.Repeated = RepeatedAnswers::Handle}) {}

 protected:
  void CommandCallBack(const Ptr<WelcomeBackBootstrap_Response>& response) override;
};

}  // namespace Zal
