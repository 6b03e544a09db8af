#include "commands/session/ping.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {
const SfcCommand<Ping_Request> PING(CommandIds::PING);
}

void Ping_Response::Describe(Fields& fields) {
  fields("id", AccountId);
  SfcResponse::Describe(fields);
}

void Ping_Dispatcher::CommandCallBack(const Ptr<Ping_Response>& response) {
  if (response) LogWrapper::Log("my account Id is : " + std::to_string(response->AccountId));
}

}  // namespace Zal
