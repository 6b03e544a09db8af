/*
 * Wraps the system's socket calls and turns their failures into SocketErrors. A new descriptor
 * goes straight into a Socket, which checks it, makes it non-blocking and closes it in the end, so
 * that a later step that throws leaks nothing. Connecting only begins here and is decided later,
 * when the caller asks ConnectError. Listening and kept ports share the same binding to loopback;
 * a kept port is bound without listening and holds a claimed name as well.
 */
#include "net/transport/socket.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <memory>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

namespace OrvexNet {

namespace {

// Numbers that aren't listed become Unknown, but FromSystem still adds the system's own text for
// them.
SocketErrorCode CodeOf(int number) {
  switch (number) {
    case EACCES:
      return SocketErrorCode::AccessDenied;
    case EMFILE:
    case ENFILE:
      return SocketErrorCode::TooManyOpenSockets;
    // EAGAIN is the same number on Linux, where a case of its own would not compile.
    case EWOULDBLOCK:
      return SocketErrorCode::WouldBlock;
    case EINPROGRESS:
      return SocketErrorCode::InProgress;
    case EADDRINUSE:
      return SocketErrorCode::AddressAlreadyInUse;
    case EADDRNOTAVAIL:
      return SocketErrorCode::AddressNotAvailable;
    case ENETDOWN:
      return SocketErrorCode::NetworkDown;
    case ENETUNREACH:
      return SocketErrorCode::NetworkUnreachable;
    case ECONNABORTED:
      return SocketErrorCode::ConnectionAborted;
    case ECONNRESET:
      return SocketErrorCode::ConnectionReset;
    case ENOTCONN:
      return SocketErrorCode::NotConnected;
    case EPIPE:
      return SocketErrorCode::Shutdown;
    case ETIMEDOUT:
      return SocketErrorCode::TimedOut;
    case ECONNREFUSED:
      return SocketErrorCode::ConnectionRefused;
    case EHOSTUNREACH:
      return SocketErrorCode::HostUnreachable;
    default:
      return SocketErrorCode::Unknown;
  }
}

// For errors raised by code alone; those with a system number take the system's text.
const char* TextOf(SocketErrorCode code) {
  switch (code) {
    case SocketErrorCode::ConnectionReset:
      return "The connection was reset.";
    case SocketErrorCode::NotConnected:
      return "The socket is not connected.";
    case SocketErrorCode::Shutdown:
      return "The connection was shut down.";
    case SocketErrorCode::HostNotFound:
      return "The host is not known.";
    default:
      return "A socket failed.";
  }
}

void SetOption(int handle, int level, int option, int value) {
  setsockopt(handle, level, option, &value, sizeof value);
}

Engine::Ptr<Socket> BindToLoopback(uint16_t port) {
  auto socket = Engine::New<Socket>(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0));
  // A server started again gets its port back at once, also from a socket that only keeps it.
  SetOption(socket->Handle(), SOL_SOCKET, SO_REUSEADDR, 1);
  // Port and address go in network byte order: port 8080, which is 0x1F90, is stored as the bytes
  // 1F and 90.
  const sockaddr_in address{
      .sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
  if (bind(socket->Handle(), reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0) {
    // Saved first, because building the text may change errno.
    const int reason = errno;
    throw SocketError::FromSystem(reason, "Port " + std::to_string(port) + ": ");
  }
  return socket;
}

// Several may keep the same port as long as none of them listens. Such a name, which is no file, belongs to one.
Engine::Ptr<Socket> ClaimPort(uint16_t port) {
  auto claim = Engine::New<Socket>(::socket(AF_UNIX, SOCK_DGRAM | SOCK_CLOEXEC, 0));
  sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
  const std::string name = "kept port " + std::to_string(port);
  // The leading zero byte puts the name into Linux's abstract namespace, where it vanishes with
  // its socket. Port 8080 gives a zero byte, then "kept port 8080", then zeros. The full size is
  // bound, so those zeros belong to the name, and a second claim for the same port fails.
  name.copy(address.sun_path + 1, sizeof address.sun_path - 1);
  if (bind(claim->Handle(), reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0)
    throw SocketError::FromSystem(errno);
  return claim;
}

}  // namespace

SocketError::SocketError(SocketErrorCode code) : SocketError(code, TextOf(code)) {}

SocketError SocketError::FromSystem(int number, const std::string& before) {
  return SocketError(CodeOf(number), before + std::strerror(number));
}

Socket::Socket(int handle) : _handle(handle) {
  // Explains a negative handle by errno, so the call that made it must come directly before.
  if (handle < 0) throw SocketError::FromSystem(errno);
  fcntl(handle, F_SETFL, fcntl(handle, F_GETFL) | O_NONBLOCK);
}

Engine::Ptr<Socket> Socket::Connect(const std::string& address, uint16_t port) {
  // Takes numeric text alone, so that no name server is asked and this can't block on one. Without
  // a family, IPv4 and IPv6 both work.
  addrinfo hints{.ai_flags = AI_NUMERICHOST | AI_NUMERICSERV, .ai_socktype = SOCK_STREAM};
  addrinfo* found = nullptr;
  if (getaddrinfo(address.c_str(), std::to_string(port).c_str(), &hints, &found) != 0) {
    throw SocketError(SocketErrorCode::HostNotFound);
  }
  const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> endpoint(found, freeaddrinfo);
  auto socket = Engine::New<Socket>(::socket(endpoint->ai_family, SOCK_STREAM | SOCK_CLOEXEC, 0));
  socket->SendAtOnce();
  // A non-blocking connect normally answers EINPROGRESS, which only means that it isn't decided
  // yet.
  if (connect(socket->Handle(), endpoint->ai_addr, endpoint->ai_addrlen) != 0 && errno != EINPROGRESS) {
    throw SocketError::FromSystem(errno);
  }
  return socket;
}

std::optional<SocketError> Socket::ConnectError() const {
  int number = 0;
  socklen_t size = sizeof number;
  // Reading SO_ERROR also clears it, so the outcome can be asked for once.
  if (getsockopt(_handle, SOL_SOCKET, SO_ERROR, &number, &size) != 0) number = errno;
  if (number == 0) return {};
  return SocketError::FromSystem(number);
}

Engine::Ptr<Socket> Socket::ListenOnLoopback(uint16_t port) {
  auto socket = BindToLoopback(port);
  if (listen(socket->Handle(), SOMAXCONN) != 0) throw SocketError::FromSystem(errno);
  return socket;
}

Engine::Ptr<Socket> Socket::KeepPortOnLoopback(uint16_t wanted) {
  const auto keep = [](uint16_t port) {
    auto socket = BindToLoopback(port);
    // Claims the port the socket really got, since the argument may be 0. If another keeper has
    // the name, this throws and the bound socket is closed too.
    socket->_claim = ClaimPort(socket->Port());
    return socket;
  };
  try {
    return keep(wanted);
  } catch (const SocketError&) {
    // Reached when either the binding or the claim failed. The system now chooses the port, and a
    // second failure goes to the caller.
    return keep(0);
  }
}

uint16_t Socket::Port() const {
  sockaddr_in address{};
  socklen_t size = sizeof address;
  getsockname(_handle, reinterpret_cast<sockaddr*>(&address), &size);
  return ntohs(address.sin_port);
}

// Ends the listening but keeps the descriptor open, so the system can't give its number to another
// socket while owners still use it.
void Socket::StopListening() { shutdown(_handle, SHUT_RDWR); }

void Socket::SendAtOnce() { SetOption(_handle, IPPROTO_TCP, TCP_NODELAY, 1); }

void Socket::ResetOnClose() {
  // With a linger time of zero, closing discards unsent data and sends a reset instead of the
  // usual end.
  const linger drop{.l_onoff = 1, .l_linger = 0};
  setsockopt(_handle, SOL_SOCKET, SO_LINGER, &drop, sizeof drop);
}

void Socket::DropReceived() {
  // 256 rounds of 64 KiB drop 16 MiB at most. As the socket doesn't block, the loop stops early
  // once nothing is left.
  uint8_t dropped[64 * 1024];
  // More than the system keeps, but not for ever: the peer may go on sending.
  for (int i = 0; i < 256 && recv(_handle, dropped, sizeof dropped, 0) > 0; i++) continue;
}

void Socket::Close() {
  // The exchange gives the number to one caller alone, so it is closed once even if the destructor
  // follows an explicit Close.
  const int handle = _handle.exchange(-1);
  if (handle >= 0) close(handle);
}

}  // namespace OrvexNet
