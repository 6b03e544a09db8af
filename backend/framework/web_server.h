// A small HTTP server over TLS. Knows nothing of what it serves. Belongs to the server's thread.
#pragma once
#include <functional>
#include <string>

#include "net/transport/listener.h"
#include "net/webservices/http_request.h"

namespace Backend {

struct WebRequest {
  std::string Method;
  std::string Path;   // from the first slash on, without the query
  std::string Query;  // without the question mark
  OrvexNet::HttpHeaderMap Headers;
  std::string Body;
};
struct WebAnswer {
  int32_t Status = 200;
  std::string Body;
  // Changes with the body. A client that has this one already is told so instead of getting it again.
  std::string Tag = {};
  std::string Type = "application/json";
  // The client has so many bytes of the body from before. The server says so by itself, to whoever asks for the rest.
  size_t Start = 0;
};

class WebServer {
 public:
  using Handler = std::function<WebAnswer(const WebRequest&)>;
  static constexpr size_t LARGEST_BODY = 1 << 20;
  // How many bytes may follow this head; without it, the same for everybody.
  using BodyLimit = std::function<size_t(const WebRequest& head)>;
  // Drops clients that send more.
  WebServer(Engine::Ptr<OrvexNet::SocketManager> sockets, uint16_t port,
            Engine::Ptr<OrvexNet::TlsContext> tls, Handler handler, BodyLimit largestBody = {});

  uint16_t Port() const { return _listener.Port(); }
  void Close() { _listener.Close(); }

 private:
  OrvexNet::Listener _listener;
};

}  // namespace Backend
