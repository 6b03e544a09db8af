// Fetches what the player holds of each resource. Ends with EventDelegate::ResourcesRetrieved, whatever the
// server says.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/player/type_amount.h"

namespace Zal {

class GetResources_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> Resources;
};

class GetResources_Request : public SfcRequestFor<GetResources_Response> {};

class GetResources_Dispatcher : public NetworkCommand<GetResources_Request> {
 public:
  explicit GetResources_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_RESOURCES) {}

 protected:
  void CommandCallBack(const Ptr<GetResources_Response>& response) override;
};

}  // namespace Zal
