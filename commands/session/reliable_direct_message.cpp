#include "commands/session/reliable_direct_message.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcServerMessage<ReliableDirectMessageData> MESSAGE(CommandIds::RELIABLE_MESSAGE);
const SfcCommand<ReliableDirectMessageRequest> POLL(CommandIds::GET_RELIABLE_MESSAGES,
                                                    {.Critical = CriticalLevel::Low});
}  // namespace

void ReliableDirectMessageData::Describe(Fields& fields) {
  fields("mk", Key);
  fields("msg", Message);
  fields("id", Id);
}

void ReliableDirectMessageResponse::Describe(Fields& fields) {
  fields("rdm", Messages);
  fields("ack", Acknowledged, Optional{});
  SfcResponse::Describe(fields);
}

void ReliableDirectMessageRequest::Describe(Fields& fields) {
  fields("ack", Acknowledged, Optional{});
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
