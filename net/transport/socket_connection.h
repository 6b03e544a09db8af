// A plain TCP connection. All of it runs on the socket thread, where calls from other threads go first.
#pragma once
#include <exception>
#include <memory>
#include <string>

#include "base/support/monotonic_time.h"
#include "base/tasks/asynchronous_mutex.h"
#include "net/transport/connection.h"
#include "net/transport/connection_metrics.h"
#include "net/transport/socket.h"

namespace OrvexNet {

class SocketConnection : public IConnection, public std::enable_shared_from_this<SocketConnection> {
 public:
  using Metrics = Engine::Ptr<ConnectionMetrics>;

  // Tries the host's addresses in turn, those of IPv6 first.
  static Engine::Task<Engine::Ptr<SocketConnection>> ConnectAsync(Engine::Ptr<SocketManager> manager,
                                                                  Engine::Ptr<IDnsResolver> resolver,
                                                                  std::string hostname, uint16_t port,
                                                                  Metrics metrics,
                                                                  Engine::CancellationToken token);

  // Takes over a connected socket.
  SocketConnection(Engine::Ptr<SocketManager> manager, Engine::Ptr<Socket> socket, Metrics metrics);
  ~SocketConnection() override;

  Engine::Task<int32_t> ReadAsync(std::span<uint8_t> buffer, int32_t required = -1) override;
  Engine::Task<int32_t> WriteAsync(std::span<const uint8_t> data, int32_t required = -1) override;
  Engine::Task<> CloseAsync(CloseType type) override;
  void WatchIdle(std::optional<ConnectionIdleHandler> handler) override;

 private:
  enum class State {
    Connected,
    EndOfFile,      // the peer sends no more; the connection ends when what waits here has been sent
    Disconnecting,  // somebody closes it
    Disconnected,
  };
  struct Direction {
    const SocketEvent Event;
    ConnectionMetrics::TransferCounts& Metrics;
    Orvex::AsynchronousMutex Turn;
    int32_t Pending = 0;
    bool IsShut = false;
  };
  // Counts an operation while it runs or waits for its turn.
  class Operation;
  using Self = std::shared_ptr<SocketConnection>;

  static Engine::Task<int32_t> Transfer(Self self, Direction* direction, std::span<uint8_t> bytes,
                                        int32_t required);
  static Engine::Task<> Close(Self self, CloseType type);
  static Engine::Task<> EndAfterWrites(Self self);
  static Engine::Task<> Watch(std::weak_ptr<SocketConnection> weak, Engine::Ptr<SocketManager> manager,
                              ConnectionIdleHandler handler, Engine::CancellationToken token);

  void CheckCanStart(const Direction& direction) const;
  // How many bytes went, or nothing when the socket isn't ready.
  std::optional<size_t> Move(Direction& direction, std::span<uint8_t> bytes);
  void HandleReadEof();
  void ShutDownWrites();
  // Closes the socket. What still waits fails for this reason.
  void End(const std::exception_ptr& reason, CloseType type);
  void CallIfIdle(const ConnectionIdleHandler& handler);
  bool Accepts(const ConnectionIdleHandler& handler);

  const Engine::Ptr<SocketManager> _manager;
  const Engine::Ptr<Socket> _socket;
  const Metrics _metrics;
  State _state = State::Connected;
  CloseType _closeType = CloseType::Graceful;
  Direction _reads, _writes;
  std::exception_ptr _endReason;
  Engine::TaskSource<> _readsEnded;
  Orvex::MonotonicTime _lastActivity = Orvex::MonotonicTime::Now();
  Engine::CancellationSource _idleWatch;
};

}  // namespace OrvexNet
