#include "commands/session/ping.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<Ping_Request> PING(CommandIds::PING);
}

void Ping_Response::Describe(Fields& fields) {
  fields("id", AccountId);
  SfcResponse::Describe(fields);
}

}  // namespace Zal
