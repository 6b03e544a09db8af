// Supply drops and other objects of the map: when each can be used again, and what an opened one holds. It is in PlayerSave
// before whoever asked goes on.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/map/supply_drop_messages.h"

namespace Zal {

class GetSupplyDrop_Dispatcher : public NetworkCommand<GetSupplyDrop_Request> {
 public:
  explicit GetSupplyDrop_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GEO_GET_SUPPLY_DROP) {}

 protected:
  void CommandCallBack(const Ptr<GetSupplyDrop_Response>& response) override;
};

// The rewards wait until RewardCollectController shows them.
void TakeOver(const CollectSupplyDrop_Response& opened);
// Somebody has opened it before: the server knows when, and what the day still holds.
void TakeOverRefusal(const CollectSupplyDrop_Response& refused);

}  // namespace Zal
