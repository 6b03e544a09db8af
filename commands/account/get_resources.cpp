#include "commands/account/get_resources.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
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

namespace {

void TakeOver(const Ptr<GetResources_Response>& response) {
  if (response && response->Ok) {
    ResourceManager::Instance().ClearRessources();
    ResourceManager::Instance().SetCurrencies(response->Resources);
  }
  EventDelegate::FireResourcesRetrieved();
}

}  // namespace

const Setup RESOURCES([](Engine::World& world) { DefineCommand<GetResources_Request>(world, &TakeOver); });

}  // namespace Zal
