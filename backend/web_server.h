// The web services over HTTP: tells clients whether they may play and with which servers.
#pragma once
#include <functional>
#include <string>

#include "net/transport/listener.h"

namespace Backend {

struct WebRequest {
  std::string Method;
  std::string Path;   // from the first slash on, without the query
  std::string Query;  // without the question mark
  std::string Body;
};
struct WebAnswer {
  int32_t Status = 200;
  std::string Body;  // JSON
};

class WebServer {
 public:
  // Answers on the socket thread.
  using Handler = std::function<WebAnswer(const WebRequest&)>;
  WebServer(Engine::Ptr<OrvexNet::SocketManager> sockets, uint16_t port,
            Engine::Ptr<OrvexNet::TlsContext> tls, Handler handler);

  uint16_t Port() const { return _listener.Port(); }
  void Close() { _listener.Close(); }

 private:
  static Engine::Task<> Serve(Engine::Ptr<OrvexNet::IConnection> connection,
                              std::shared_ptr<const Handler> handler);
  OrvexNet::Listener _listener;
};

}  // namespace Backend
