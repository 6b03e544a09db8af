#include "net/services/presence_messages.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

namespace {

const SfcCommand<SetPresenceStatusRequest> SET_STATUS("c.fcp");
const SfcCommand<SubscribeToUserStatusRequest> SUBSCRIBE("c.fcs");
const SfcServerMessage<PresenceStatusChangedEvent> STATUS_CHANGED("c.fu");

}  // namespace

void AccountStatus::Describe(Engine::Fields& fields) {
  fields("a", AccountId);
  fields("s", Status);
}

void SetPresenceStatusRequest::Describe(Engine::Fields& fields) {
  fields("cs", Status);
  SfcRequestFor::Describe(fields);
}

void SubscribeToUserStatusRequest::Describe(Engine::Fields& fields) {
  fields("al", AccountIds);
  SfcRequestFor::Describe(fields);
}

void PresenceStatusChangedEvent::Describe(Engine::Fields& fields) { fields("r", Statuses); }

}  // namespace OrvexNet
