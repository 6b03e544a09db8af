// A WebSocket client: whole messages over a connection that began as an HTTP request.
#pragma once
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/error.h"
#include "engine/core/ptr.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "net/transport/connection.h"

namespace OrvexNet {

class DebugEventMediator;

enum class WebSocketOpcode : uint8_t {
  Continuation = 0,
  Text = 1,
  Binary = 2,
  Close = 8,
  Ping = 9,
  Pong = 10
};

// One side broke the protocol, or the server couldn't be trusted.
class WebSocketProtocolException : public Engine::Error {
 public:
  WebSocketProtocolException(uint16_t code, bool recoverable, const std::string& message,
                             std::exception_ptr cause = nullptr)
      : Error(message, cause), Code(code), Recoverable(recoverable) {}

  // The code with which a connection is closed for this reason.
  const uint16_t Code;
  // Whether the connection can still be used.
  const bool Recoverable;
};

struct WebSocketClose {
  uint16_t Code;
  std::string Reason;
};
using WebSocketMessage = std::variant<std::string, std::vector<uint8_t>, WebSocketClose>;

// Any thread. Messages are sent, and received, in the order of the calls.
class IWebSocketConnection {
 public:
  virtual ~IWebSocketConnection() = default;
  // Text is sent as UTF-8. A close message is two bytes of code, the higher one first, and a reason.
  virtual Engine::Task<> SendAsync(WebSocketOpcode opcode, std::vector<uint8_t> data) = 0;
  virtual Engine::Task<WebSocketMessage> ReceiveAsync() = 0;
  // Waits for the messages on their way unless it is forced. Sends no close message: who wants the peer's
  // answer to one sends and receives it before.
  virtual Engine::Task<> CloseAsync(bool force) = 0;
};

// What this client calls itself towards servers.
class IUserAgentProvider {
 public:
  virtual ~IUserAgentProvider() = default;
  virtual std::string UserAgent() const = 0;
};

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

struct WebSocketAddress {
  std::string Host;
  uint16_t Port = 443;
  bool Secure = true;
  std::string Path = "/";
  HttpHeaders Headers;
};

class WebSocketProtocol {
 public:
  // The user agent may be none.
  WebSocketProtocol(Engine::Ptr<IConnectionManager> connections, Engine::Ptr<SocketManager> sockets,
                    Engine::Ptr<DebugEventMediator> mediator, Engine::Ptr<IUserAgentProvider> userAgent);

  // The time-out covers everything up to the end of the handshake. With a keep-alive, a connection that is
  // quiet for so long while somebody receives is pinged, and broken off when the ping is still unanswered
  // after the same time again.
  Engine::Task<Engine::Ptr<IWebSocketConnection>> ConnectAsync(WebSocketAddress address,
                                                               std::optional<Orvex::TimeSpan> timeout = {},
                                                               std::optional<Orvex::TimeSpan> keepAlive = {},
                                                               Engine::CancellationToken token = {});

 private:
  struct Shared {
    Engine::Ptr<IConnectionManager> Connections;
    Engine::Ptr<SocketManager> Sockets;
    Engine::Ptr<DebugEventMediator> Mediator;
    Engine::Ptr<IUserAgentProvider> UserAgent;
  };
  static Engine::Task<Engine::Ptr<IWebSocketConnection>> Open(Shared shared, WebSocketAddress address,
                                                              std::optional<Orvex::TimeSpan> timeout,
                                                              std::optional<Orvex::TimeSpan> keepAlive,
                                                              Engine::CancellationToken token);

  const Shared _shared;
};

}  // namespace OrvexNet
