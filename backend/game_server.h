// Speaks the session protocol with clients: handshake, login, commands and pushes. It checks what a server
// must: who is logged in, the hash of each request, and that a repeated critical command isn't applied again.
#pragma once
#include "backend/session.h"
#include "net/transport/listener.h"

namespace Backend {

class GameServer {
 public:
  // Port 0 takes a free one. The word enters the hash of requests and is the clients' word, too.
  GameServer(Engine::Ptr<OrvexNet::SocketManager> sockets, uint16_t port,
             Engine::Ptr<OrvexNet::TlsContext> tls, World& world, std::string hashWord);

  uint16_t Port() const { return _listener.Port(); }
  void Close() { _listener.Close(); }

 private:
  using Bytes = std::vector<uint8_t>;
  // What connections share; it outlives the listener as long as one of them does.
  struct Shared {
    Backend::World& World;
    const std::string HashWord;
    const CommandTable Commands = AllCommands();
  };

  static Engine::Task<> Serve(std::shared_ptr<Shared> shared, Engine::Ptr<OrvexNet::IConnection> connection);
  // The frames to send in answer to one message.
  static Bytes Answer(const Shared& shared, Session& session, std::span<const uint8_t> message);
  static Fields Run(const Shared& shared, Session& session, const std::string& id, const Fields& request);

  const std::shared_ptr<Shared> _shared;
  OrvexNet::Listener _listener;
};

}  // namespace Backend
