#include "commands/session/emulate_direct_message.h"

namespace Zal {

namespace {
const SfcCommand<EmulateReliableDirectMessageRequest> EMULATE_MESSAGE("j.erdm");
}

void EmulateReliableDirectMessageRequest::Describe(Fields& fields) {
  fields("k", Key);
  fields("m", Message, Optional{});
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
