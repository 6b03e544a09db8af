/*
 * Ties the developers' request to its id and names its fields, of which only the message is marked
 * as optional.
 */
#include "commands/session/emulate_direct_message.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<EmulateReliableDirectMessageRequest> EMULATE_MESSAGE(CommandIds::EMULATE_RELIABLE_MESSAGE);
}

void EmulateReliableDirectMessageRequest::Describe(Fields& fields) {
  fields("k", Key);
  fields("m", Message, Optional{});
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
