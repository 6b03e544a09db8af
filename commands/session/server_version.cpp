#include "commands/session/server_version.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetServerVersion_Request> GET_SERVER_VERSION(CommandIds::GET_SERVER_VERSION);
}

void GetServerVersion_Response::Describe(Fields& fields) {
  fields("sv", ServerVersion);
  fields("sp", ServerProtocol);
  SfcResponse::Describe(fields);
}

}  // namespace Zal
