// Asks the server whether it is there, and for which account it takes the player. The simplest command: a
// good one to copy.
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

class Ping_Response : public SfcResponse {
 public:
  void Describe(Fields& fields) override;
  int64_t AccountId = 0;
};

class Ping_Request : public SfcRequestFor<Ping_Response> {};

class Ping_Dispatcher : public NetworkCommand<Ping_Request> {
 public:
  explicit Ping_Dispatcher(const CommandServices& services) : NetworkCommand(services, CommandIds::PING) {}

 protected:
  void CommandCallBack(const Ptr<Ping_Response>& response) override;
};

}  // namespace Zal
