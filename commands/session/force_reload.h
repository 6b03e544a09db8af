// The server's order to load the game anew, when the player's progress here differs from its own. An example
// of a message that only the server sends.
#pragma once
#include "commands/framework/command_ids.h"
#include "commands/framework/network_command.h"

namespace Zal {

class ForceReload_Response : public SfcServerEvent {};

class ForceReload_Dispatcher : public PushedCommand<ForceReload_Response> {
 public:
  explicit ForceReload_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::FORCE_RELOAD) {}

 protected:
  void CommandCallBack(const Ptr<ForceReload_Response>& event) override;
};

}  // namespace Zal
