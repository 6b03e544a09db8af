#include "net/transport/connection.h"

namespace OrvexNet {

ConnectionIdleHandler::ConnectionIdleHandler(Orvex::TimeSpan delay, std::function<bool(SocketEvent)> filter,
                                             Engine::Dispatcher* context, std::function<void()> callback)
    : Delay(delay), Filter(std::move(filter)), Context(context), Callback(std::move(callback)) {
  if (!Callback) throw Engine::ArgumentMissing("callback");
}

Engine::CancellationToken::Registration CloseWhenCancelled(const Engine::Ptr<IConnection>& connection,
                                                           const Engine::CancellationToken& token) {
  return token.WhenCancelled([connection] {
    // That it is closed already is just as well.
    static_cast<void>(connection->CloseAsync(CloseType::Forced));
  });
}

}  // namespace OrvexNet
