#include "commands/session/reliable_direct_message.h"

namespace Zal {

namespace {
const SfcServerMessage<ReliableDirectMessageData> MESSAGE("j.rdma");
const SfcCommand<ReliableDirectMessageRequest> POLL("j.rdm", {.Critical = CriticalLevel::Low});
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
