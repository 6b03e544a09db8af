#include "net/webservices/game_server_request.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;

Task<Ptr<RequestError>> SendWithIErrorAsync(Ptr<IGameServer> gameServer, Ptr<SfcRequest> request,
                                            Engine::CancellationToken cancellation) {
  std::exception_ptr failure;
  try {
    co_await gameServer->SendAsync(request, cancellation);
  } catch (...) {
    failure = std::current_exception();
  }
  // The request knows better what it was.
  if (request->IsError()) failure = request->Error();
  co_return failure ? Engine::New<RequestError>(RequestErrorReason::Unknown, failure) : nullptr;
}

}  // namespace OrvexNet
