// The lasting face of the session protocol. It makes a new connection each time and passes its events on, so
// that handlers added here stay in place while connections come and go. Main thread.
#pragma once
#include <memory>

#include "engine/core/listeners.h"
#include "net/protocol/server_events.h"
#include "net/protocol/sfc_protocol.h"

namespace OrvexNet {

class SfcProtocolDecorator : public std::enable_shared_from_this<SfcProtocolDecorator> {
 public:
  SfcProtocolDecorator(Engine::Ptr<IConnectionManager> connections, Engine::Ptr<SocketManager> sockets,
                       Engine::Ptr<NetworkBehaviorInformation> behavior, Engine::Ptr<SfcPendingList> pending,
                       Engine::Ptr<DebugEventMediator> mediator = nullptr);
  ~SfcProtocolDecorator() { Disconnect(nullptr); }

  Engine::Event<const SfcProtocolExceptionArgs&> UnrecoverableException;
  // Every event that the server pushes, after the handlers of its own class.
  Engine::Event<const Engine::Ptr<SfcServerEvent>&> ServerEventReceived;
  Engine::Event<const SfcProtocolResponseArgs&> ResponseReceived;
  // Each connection ends with one Disconnected.
  Engine::Event<const SfcProtocolStateArgs&> StateChanged;
  Engine::Event<> Idle;

  // Those of one class alone.
  ServerEvents& Pushed() { return _pushed; }

  SfcProtocolState State() const { return _protocol ? _protocol->State() : SfcProtocolState::Disconnected; }
  Engine::Task<> ConnectAsync(std::string hostname, int32_t port, bool secure);
  void Disconnect(std::exception_ptr exception);
  // Called once per frame: ends the wait of requests whose time is up, each with a TimeoutError, and the connection when it is
  // dead.
  void Update();
  // Throws InvalidOperation without a connection.
  void EnqueueRequest(const Engine::Ptr<PendingRequest>& pending);
  // Cancels a request that waits for its answer.
  void Abort(const SfcRequest& request);
  void SetSalt(const std::string& salt);

 private:
  using Self = std::shared_ptr<SfcProtocolDecorator>;
  using Protocol = std::shared_ptr<SfcProtocol>;

  static Engine::Task<> ConnectInternalAsync(Self self, Protocol protocol, std::string hostname, int32_t port,
                                             bool secure);
  void WatchLine();
  void OnUnrecoverableException(const SfcProtocolExceptionArgs& failure) {
    UnrecoverableException.Raise(failure);
  }
  void OnEventReceived(const Engine::Ptr<SfcServerEvent>& event);
  void OnResponseReceived(const SfcProtocolResponseArgs& response) { ResponseReceived.Raise(response); }
  void OnStateChanged(const SfcProtocolStateArgs& state) { StateChanged.Raise(state); }
  void OnIdle() { Idle.Raise(); }

  const Engine::Ptr<IConnectionManager> _connections;
  const Engine::Ptr<SocketManager> _sockets;
  const Engine::Ptr<NetworkBehaviorInformation> _behavior;
  const Engine::Ptr<SfcPendingList> _pending;
  const Engine::Ptr<DebugEventMediator> _mediator;

  ServerEvents _pushed;
  Protocol _protocol;
  // For how long nothing has come although an answer is awaited.
  Orvex::TimeSpan _silence;
  Orvex::MonotonicTime _lastUpdate;
  uint32_t _heardCount = 0;
  Engine::Listeners _listeners;
};

}  // namespace OrvexNet
