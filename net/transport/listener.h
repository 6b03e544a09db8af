// The listening side of the transport, for servers on this machine. Hands over each client's connection, of
// the same kind as clients have. Closing it, or dropping it, ends the listening; accepted connections live
// on.
#pragma once
#include <functional>

#include "net/transport/connection.h"
#include "net/transport/socket.h"

namespace OrvexNet {

class Listener {
 public:
  // Is called on the socket thread.
  using Accepted = std::function<void(const Engine::Ptr<IConnection>&)>;

  // Port 0 takes a free one. With a TLS context, connections are handed over after their handshake; clients
  // that don't come to its end within ten seconds are dropped, and keep nobody else waiting.
  Listener(Engine::Ptr<SocketManager> manager, uint16_t port, Engine::Ptr<TlsContext> tls, Accepted accepted);
  ~Listener() { Close(); }
  Listener(const Listener&) = delete;
  Listener& operator=(const Listener&) = delete;

  uint16_t Port() const { return _port; }
  // When this returns, the port is free again and nobody is handed over any more.
  void Close();

 private:
  struct Shared;

  const Engine::Ptr<Socket> _listening;
  const uint16_t _port;
  const Engine::Ptr<Shared> _shared;
  Engine::CancellationSource _ending;
};

}  // namespace OrvexNet
