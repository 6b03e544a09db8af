// A pair of connected local sockets through which other threads wake one that waits for sockets. It holds one
// byte while it is raised. Systems that take sockets from sleeping programs break it; it replaces itself
// then.
#pragma once
#include "engine/core/ptr.h"
#include "net/transport/socket.h"

namespace OrvexNet {

class SocketPair {
 public:
  SocketPair();

  // Both answer false when the pair was broken and has been replaced by a new one.
  bool Raise();
  bool Lower();

  const Socket& Waited() const { return *_read; }

 private:
  void Replace();

  Engine::Ptr<Socket> _read, _write;
};

}  // namespace OrvexNet
