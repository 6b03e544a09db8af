// What the server wants to be reported to analytics outside of any answer. The command's base reports it.
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

class DirectTracking_Response : public CommandEventsResults {};

class DirectTracking_Dispatcher : public PushedCommand<DirectTracking_Response> {
 public:
  explicit DirectTracking_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::DIRECT_TRACKING) {}

 protected:
  void CommandCallBack(const Ptr<DirectTracking_Response>& event) override;
};

}  // namespace Zal
