// A TLS connection over a plain one. Like that, all of it runs on the socket thread.
#pragma once
#include <array>
#include <atomic>
#include <memory>
#include <string>

#include "net/transport/socket_connection.h"
#include "net/transport/tls.h"

namespace OrvexNet {

class SecureConnection : public IConnection, public std::enable_shared_from_this<SecureConnection> {
 public:
  // Ends after the handshake. When that fails or the token is cancelled, the plain connection is closed. A
  // server's side needs no host name.
  static Engine::Task<Engine::Ptr<SecureConnection>> OpenAsync(Engine::Ptr<SocketManager> manager,
                                                               Engine::Ptr<SocketConnection> plain,
                                                               Engine::Ptr<TlsContext> context,
                                                               std::string hostname,
                                                               Engine::CancellationToken token);

  SecureConnection(Engine::Ptr<SocketManager> manager, Engine::Ptr<SocketConnection> plain,
                   const TlsContext& context, const std::string& hostname);

  Engine::Task<int32_t> ReadAsync(std::span<uint8_t> buffer, int32_t required = -1) override;
  // Always writes all of the data.
  Engine::Task<int32_t> WriteAsync(std::span<const uint8_t> data, int32_t required = -1) override;
  Engine::Task<> CloseAsync(CloseType type) override;
  void WatchIdle(std::optional<ConnectionIdleHandler> handler) override;

 private:
  using Self = std::shared_ptr<SecureConnection>;

  static Engine::Task<> Handshake(Self self);
  static Engine::Task<int32_t> Read(Self self, std::span<uint8_t> buffer, int32_t required);
  static Engine::Task<int32_t> Write(Self self, std::span<const uint8_t> data);
  static Engine::Task<> Close(Self self, CloseType type);
  // Sends what the session has to say. Calls made one after the other send in that order.
  static Engine::Task<> Send(Self self);
  // Gives the session the next bytes of the peer.
  static Engine::Task<> Receive(Self self);
  void EndReads();

  const Engine::Ptr<SocketManager> _manager;
  const Engine::Ptr<SocketConnection> _plain;
  TlsSession _session;
  Orvex::AsynchronousMutex _readTurn;
  std::array<uint8_t, 16 * 1024> _received;
  bool _readsShut = false;
  bool _writesShut = false;
  std::atomic<bool> _closed = false;  // also read by those who ask for the idle watch
  Engine::TaskSource<> _readsEnded;
};

}  // namespace OrvexNet
