// A server on the loopback address for tests of whatever talks to one. Each connection is handled on a thread
// of its own by the test's function, which reads and writes its socket, and is closed afterwards.
#pragma once
#include <arpa/inet.h>
#include <functional>
#include <mutex>
#include <netinet/in.h>
#include <string>
#include <string_view>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace Engine {

class TestServer {
 public:
  explicit TestServer(std::function<void(int socket)> handle) : _handle(std::move(handle)) {
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    ::bind(_listener, reinterpret_cast<sockaddr*>(&address), size);
    ::listen(_listener, 64);
    ::getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &size);
    _port = ntohs(address.sin_port);
    _accepting = std::thread([this] { Accept(); });
  }
  // Waits for the handlers, which end at the latest when their clients have gone.
  ~TestServer() {
    ::shutdown(_listener, SHUT_RDWR);
    _accepting.join();
    for (std::thread& connection : _connections) connection.join();
    ::close(_listener);
  }

  std::string Address() const { return "127.0.0.1:" + std::to_string(_port); }

  // The next HTTP request with its body; empty when the client has closed the connection.
  static std::string ReceiveRequest(int socket) {
    std::string request;
    size_t end, length = 0;
    while ((end = request.find("\r\n\r\n")) == request.npos) {
      if (!ReceiveMore(socket, request)) return "";
    }
    const size_t field = request.find("Content-Length: ");
    if (field < end) length = std::stoul(request.substr(field + 16));
    while (request.size() < end + 4 + length && ReceiveMore(socket, request)) {
    }
    return request;
  }

  static void Send(int socket, std::string_view bytes) {
    while (!bytes.empty()) {
      const ssize_t sent = ::send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
      if (sent <= 0) return;
      bytes.remove_prefix(sent);
    }
  }

  // A whole response; the status and the headers come as one text, without the last line break.
  static void Respond(int socket, const std::string& head, std::string_view body) {
    Send(socket, "HTTP/1.1 " + head + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n");
    Send(socket, body);
  }

 private:
  static bool ReceiveMore(int socket, std::string& received) {
    char bytes[4096];
    const ssize_t count = ::recv(socket, bytes, sizeof bytes, 0);
    if (count > 0) received.append(bytes, count);
    return count > 0;
  }

  void Accept() {
    int socket;
    while ((socket = ::accept(_listener, nullptr, nullptr)) >= 0) {
      _connections.emplace_back([this, socket] {
        _handle(socket);
        ::close(socket);
      });
    }
  }

  const std::function<void(int)> _handle;
  const int _listener = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  int _port = 0;
  std::vector<std::thread> _connections;
  std::thread _accepting;
};

}  // namespace Engine
