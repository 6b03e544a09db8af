// Asks the game server as Ask does (ask.h), for those who can't go on without the answer to a critical request: when the
// line breaks, this waits until the request has been repeated.
//
//   const auto answer = co_await AskPatiently(request);
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

template <class Request>
Engine::Task<Ptr<typename Request::ResponseType>> AskPatiently(Request request) {
  using Response = typename Request::ResponseType;
  const Ptr<OrvexNet::SfcRequest> sent = New<Request>(std::move(request));
  auto* const manager = AbstractInterfaceManager::FindInterfaceForCommand(sent->Id());
  if (!manager) co_return nullptr;  // there is no session
  const Ptr<SfcResponse> answer = co_await manager->AskPatiently(sent);
  co_return answer.As<Response>();
}

}  // namespace Zal
