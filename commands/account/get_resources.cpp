#include "commands/account/get_resources.h"

#include "events/player_events.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {
const SfcCommand<GetResources_Request> GET_RESOURCES(CommandIds::GET_RESOURCES);
}

void GetResources_Response::Describe(Fields& fields) {
  fields("res", Resources);
  Command_Response_Results::Describe(fields);
}

void GetResources_Dispatcher::CommandCallBack(const Ptr<GetResources_Response>& response) {
  if (response && response->Ok) {
    ResourceManager::Instance().ClearRessources();
    ResourceManager::Instance().SetCurrencies(response->Resources);
  }
  EventDelegate::FireResourcesRetrieved();
}

}  // namespace Zal
