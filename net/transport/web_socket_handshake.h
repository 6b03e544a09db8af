// Turns a new connection into a WebSocket by an HTTP request that the server must answer in one certain way.
#pragma once
#include "net/transport/web_socket_trace.h"

namespace OrvexNet {

// The answer isn't that of a WebSocket server.
class WebSocketHandshakeError : public Engine::Error {
  using Error::Error;
};

Engine::Task<> ShakeHands(Engine::Ptr<IConnection> connection, WebSocketAddress address,
                          std::string userAgent, WebSocketTrace trace);

// What the server must answer to a client's key.
std::string AcceptValueFor(const std::string& key);

}  // namespace OrvexNet
