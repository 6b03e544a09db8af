#include "net/transport/socket_pair.h"

#include <cerrno>
#include <sys/socket.h>

namespace OrvexNet {

SocketPair::SocketPair() { Replace(); }

bool SocketPair::Raise() {
  const char byte = 0;
  if (send(_write->Handle(), &byte, 1, MSG_NOSIGNAL) == 1) return true;
  Replace();
  send(_write->Handle(), &byte, 1, MSG_NOSIGNAL);
  return false;
}

bool SocketPair::Lower() {
  char byte;
  if (recv(_read->Handle(), &byte, 1, 0) == 1) return true;
  Replace();
  return false;
}

void SocketPair::Replace() {
  int ends[2];
  if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0) throw SocketError::FromSystem(errno);
  _read = Engine::New<Socket>(ends[0]);
  _write = Engine::New<Socket>(ends[1]);
}

}  // namespace OrvexNet
