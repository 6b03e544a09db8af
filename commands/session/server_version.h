// Asks the game server for its version and for the protocol that it speaks. Tells the answer as
// EventDelegate::ServerVersionRetrieved.
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

class GetServerVersion_Response : public SfcResponse {
 public:
  void Describe(Fields& fields) override;
  std::string ServerVersion;
  int64_t ServerProtocol = 0;
};

class GetServerVersion_Request : public SfcRequestFor<GetServerVersion_Response> {};

class GetServerVersion_Dispatcher : public NetworkCommand<GetServerVersion_Request> {
 public:
  explicit GetServerVersion_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_SERVER_VERSION) {}

 protected:
  void CommandCallBack(const Ptr<GetServerVersion_Response>& response) override;
};

}  // namespace Zal
