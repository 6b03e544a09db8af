/*
 * Opens a WebSocket in one coroutine: it moves to the socket thread, connects, shakes hands and
 * wraps the connection in a WebSocketConnection. One TimeLimit, made from the time-out and the
 * caller's token, governs both the connecting and the handshake. Failures of these steps meet at
 * the end, where the connection is closed and one exception is chosen for the caller.
 */
#include "net/transport/web_socket.h"

#include "base/tasks/continue_on.h"
#include "net/transport/connection_manager.h"
#include "net/transport/socket_scheduler.h"
#include "net/transport/time_limit.h"
#include "net/transport/tls.h"
#include "net/transport/web_socket_connection.h"
#include "net/transport/web_socket_handshake.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;
using Orvex::TimeSpan;

WebSocketProtocol::WebSocketProtocol(Ptr<IConnectionManager> connections, Ptr<SocketManager> sockets,
                                     Ptr<DebugEventMediator> mediator, Ptr<IUserAgentProvider> userAgent)
    : _shared{std::move(connections), std::move(sockets), std::move(mediator), std::move(userAgent)} {}

Task<Ptr<IWebSocketConnection>> WebSocketProtocol::ConnectAsync(WebSocketAddress address,
                                                                std::optional<TimeSpan> timeout,
                                                                std::optional<TimeSpan> keepAlive,
                                                                Engine::CancellationToken token) {
  // Open is static and gets its own copy of the services, so an attempt under way no longer needs
  // this object.
  return Open(_shared, std::move(address), timeout, keepAlive, std::move(token));
}

Task<Ptr<IWebSocketConnection>> WebSocketProtocol::Open(Shared shared, WebSocketAddress address,
                                                        std::optional<TimeSpan> timeout,
                                                        std::optional<TimeSpan> keepAlive,
                                                        Engine::CancellationToken token) {
  co_await Orvex::ContinueOn(*shared.Sockets->Scheduler());
  const WebSocketTrace trace(shared.Mediator);
  const std::string userAgent = shared.UserAgent ? shared.UserAgent->UserAgent() : "";
  const TimeLimit limit(shared.Sockets, timeout, token);
  Ptr<IConnection> connection;
  std::exception_ptr failure;
  try {
    connection = co_await shared.Connections->ConnectAsync(address.Host, address.Port, {}, {}, address.Secure,
                                                           limit.Token());
    // Held only until the try block is left: the limit is there for the handshake, not for the
    // life of the opened connection.
    const auto breaksOff = CloseWhenCancelled(connection, limit.Token());
    co_await ShakeHands(connection, address, userAgent, trace);
    const auto opened = Engine::New<WebSocketConnection>(shared.Sockets, connection, trace);
    if (keepAlive) opened->KeepAlive(*keepAlive);
    co_return opened;
  } catch (const TlsError& error) {
    failure = std::make_exception_ptr(WebSocketProtocolException(
        1015, false, "TLS client authentication failed.", std::current_exception()));
  } catch (const WebSocketHandshakeError& error) {
    failure = std::make_exception_ptr(
        WebSocketProtocolException(1002, false, "Protocol handshake failed.", std::current_exception()));
  } catch (...) {
    failure = std::current_exception();
  }
  // Connecting itself may have failed, and then there is nothing to close. The closing isn't
  // awaited, so the caller needn't wait for it to learn of the failure.
  if (connection) static_cast<void>(connection->CloseAsync(CloseType::Immediate));
  // Comes before the rethrow: once the limit has run out, a failed read or write is only a
  // consequence, and the caller gets the cancellation instead.
  limit.Token().ThrowIfCancelled();
  std::rethrow_exception(failure);
}

}  // namespace OrvexNet
