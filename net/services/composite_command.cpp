#include "net/services/composite_command.h"

#include "engine/fields/fields.h"
#include "net/protocol/sfc_serializer.h"

namespace OrvexNet {

namespace {

const SfcCommand<CompositeCommand> COMPOSITE(CompositeCommand::ID);

}  // namespace

void CompositeCommandResponse::Describe(Engine::Fields& fields) {
  fields("c", Received);
  SfcResponse::Describe(fields);
}

void CompositeCommand::Describe(Engine::Fields& fields) {
  fields("c", Carried);
  SfcRequestFor::Describe(fields);
}

void CompositeCommand::Add(SfcRequest& request) {
  request.Command = request.Id();
  request.SequenceId = _counter->GetNextId();
  Carried.emplace_back(SfcSerializer::ToMap(request));
}

void CompositeCommand::OnResponseReceived(const Engine::Ptr<SfcResponse>& response) {
  SfcRequestFor::OnResponseReceived(response);
  if (response && !Response)
    return SetError(
        std::make_exception_ptr(Engine::InvalidCast("Can't cast response to CompositeCommandResponse")));
  if (!Continue()) return;
  try {
    Response->CommandsResponses = SfcSerializer::DeserializeCompositeResponsePayloads(Response->Received);
  } catch (const Engine::Error&) {
    SetError(std::current_exception());
  }
}

}  // namespace OrvexNet
