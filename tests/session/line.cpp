#include "tests/session/line.h"

#include <netinet/tcp.h>
#include <poll.h>

namespace Backend {

uint16_t Line::Port() const {
  const std::string address = _server.Address();
  return uint16_t(std::stoi(address.substr(address.find(':') + 1)));
}

void Line::Cut() {
  const std::lock_guard held(_lock);
  for (const int end : _ends) ::shutdown(end, SHUT_RDWR);
}

void Line::Break() {
  Refusals = 0;
  _isBroken = true;
  Cut();
}

void Line::Connect(int client, uint16_t serverPort) {
  if (_isBroken) {
    Refusals++;
    return;
  }
  const int server = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0), atOnce = 1;
  const sockaddr_in address{AF_INET, htons(serverPort), {htonl(INADDR_LOOPBACK)}, {}};
  for (const int end : {client, server}) ::setsockopt(end, IPPROTO_TCP, TCP_NODELAY, &atOnce, sizeof atOnce);
  if (::connect(server, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0) {
    {
      const std::lock_guard held(_lock);
      _ends.insert({client, server});
    }
    Exchange(client, server);
    const std::lock_guard held(_lock);
    _ends.erase(client);
    _ends.erase(server);
  }
  ::close(server);
}

void Line::Exchange(int client, int server) {
  const int number = ++_connections;
  while (true) {
    pollfd waiting[] = {{client, POLLIN, 0}, {server, POLLIN, 0}};
    ::poll(waiting, 2, -1);
    if (number <= _frozen) return WaitForEnd(client);
    if (waiting[0].revents && !Pass(client, server, false)) return;
    if (waiting[1].revents && !Pass(server, client, Trickles)) return;
  }
}

void Line::WaitForEnd(int client) {
  char lost[4096];
  while (::recv(client, lost, sizeof lost, 0) > 0) {
  }
}

bool Line::Pass(int from, int to, bool trickles) {
  char piece[16384];
  const ssize_t count = ::recv(from, piece, sizeof piece, 0);
  if (count <= 0) return false;
  std::string_view bytes(piece, count);
  const bool isLast = PiecesUntilCut > 0 && --PiecesUntilCut == 0;
  if (isLast) bytes = bytes.substr(0, bytes.size() / 2);
  while (trickles && !bytes.empty()) {
    Engine::TestServer::Send(to, bytes.substr(0, 1));
    bytes.remove_prefix(1);
    // Long enough for the other side to take it.
    std::this_thread::sleep_for(std::chrono::microseconds(20));
  }
  Engine::TestServer::Send(to, bytes);
  return !isLast;
}

}  // namespace Backend
