// Speaks the session protocol with clients: handshake, login, commands and pushes. It checks what a server
// must: each request's hash and sequence id. The rest is the command table's.
#pragma once
#include "backend/framework/command_table.h"
#include "net/transport/listener.h"

namespace Backend {

class GameServer {
 public:
  // Port 0 takes a free one. The word enters the hash of requests and is the clients' word, too.
  GameServer(Engine::Ptr<OrvexNet::SocketManager> sockets, uint16_t port,
             Engine::Ptr<OrvexNet::TlsContext> tls, Engine::Ptr<World> world, std::string hashWord,
             CommandTable commands);

  uint16_t Port() const { return _listener.Port(); }
  void Close() { _listener.Close(); }

 private:
  using Bytes = std::vector<uint8_t>;
  // Outlives the listener as long as a connection does.
  struct Shared {
    const Engine::Ptr<OrvexNet::SocketManager> Sockets;
    const Engine::Ptr<Backend::World> World;
    const std::string HashWord;
    const CommandTable Commands;
  };

  static Engine::Task<> Serve(Engine::Ptr<Shared> shared, Engine::Ptr<OrvexNet::IConnection> connection);
  static Engine::Task<> Talk(Engine::Ptr<Shared> shared, Engine::Ptr<Session> session,
                             Engine::Ptr<OrvexNet::IConnection> connection);
  static Engine::Task<> Write(Engine::Ptr<OrvexNet::SocketManager> sockets,
                              Engine::Ptr<OrvexNet::IConnection> connection, Bytes frame,
                              std::shared_ptr<size_t> unread);
  // The frame that answers a message.
  static Bytes Answer(const Shared& shared, Session& session, std::span<const uint8_t> message);
  static Engine::Ptr<GameServerMap> Run(const Shared& shared, Session& session, const std::string& id,
                                        const GameServerMap& request);

  const Engine::Ptr<Shared> _shared;
  OrvexNet::Listener _listener;
};

}  // namespace Backend
