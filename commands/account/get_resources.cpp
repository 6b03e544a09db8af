#include "commands/account/get_resources.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetResources_Request> GET_RESOURCES(CommandIds::GET_RESOURCES);
}

void GetResources_Response::Describe(Fields& fields) {
  fields("res", Resources);
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
