/*
 * Ties the session request to its id. The session time goes out, and the answer brings the session
 * count, which is marked as optional.
 */
#include "commands/session/new_session.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<NewSession_Request> NEW_SESSION(CommandIds::NEW_SESSION);
}

void NewSession_Response::Describe(Fields& fields) {
  fields("sc", SessionCount, Optional{});
  Command_Response_Results::Describe(fields);
}

void NewSession_Request::Describe(Fields& fields) {
  fields("st", SessionTime);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
