// The lasting face of the session protocol. It makes a new connection each time and passes its events on, so
// that handlers added here stay in place while connections come and go. Main thread.
#pragma once
#include <memory>
#include <typeindex>
#include <unordered_map>

#include "engine/core/listeners.h"
#include "net/protocol/sfc_protocol.h"

namespace OrvexNet {

class SfcProtocolDecorator : public std::enable_shared_from_this<SfcProtocolDecorator> {
 public:
  SfcProtocolDecorator(Engine::Ptr<IConnectionManager> connections, Engine::Ptr<SocketManager> sockets,
                       Engine::Ptr<NetworkBehaviorInformation> behavior, Engine::Ptr<SfcPendingList> pending);
  ~SfcProtocolDecorator() { Disconnect(nullptr); }

  Engine::Event<const SfcProtocolExceptionArgs&> UnrecoverableException;
  // Every event that the server pushes, after the handlers of its own class.
  Engine::Event<const Engine::Ptr<SfcServerEvent>&> ServerEventReceived;
  Engine::Event<const SfcProtocolResponseArgs&> ResponseReceived;
  // Each connection ends with one Disconnected.
  Engine::Event<const SfcProtocolStateArgs&> StateChanged;
  Engine::Event<> Idle;

  // Raised for events of exactly this class: decorator.Received<BumpResponse>().Add(...).
  template <class T>
  Engine::Event<const Engine::Ptr<T>&>& Received();

  SfcProtocolState State() const { return _protocol ? _protocol->State() : SfcProtocolState::Disconnected; }
  Engine::Task<> ConnectAsync(std::string hostname, int32_t port, bool secure);
  void Disconnect(std::exception_ptr exception);
  // Called once per frame: ends the wait of requests whose time is up, each with a TimeoutError.
  void Update();
  // Throws InvalidOperation without a connection.
  void EnqueueRequest(const Engine::Ptr<PendingRequest>& pending);
  // Cancels a request that waits for its answer.
  void Abort(const SfcRequest& request);
  void SetSalt(const std::string& salt);

 private:
  using Self = std::shared_ptr<SfcProtocolDecorator>;
  using Protocol = std::shared_ptr<SfcProtocol>;

  struct EventOfClass {
    virtual ~EventOfClass() = default;
    virtual void Raise(const Engine::Ptr<SfcServerEvent>& event) = 0;
  };
  template <class T>
  struct EventOf : EventOfClass {
    void Raise(const Engine::Ptr<SfcServerEvent>& event) override { Event.Raise(event.As<T>()); }
    Engine::Event<const Engine::Ptr<T>&> Event;
  };

  static Engine::Task<> ConnectInternalAsync(Self self, Protocol protocol, std::string hostname, int32_t port,
                                             bool secure);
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

  std::unordered_map<std::type_index, std::unique_ptr<EventOfClass>> _events;
  Protocol _protocol;
  Engine::Listeners _listeners;
};

template <class T>
Engine::Event<const Engine::Ptr<T>&>& SfcProtocolDecorator::Received() {
  std::unique_ptr<EventOfClass>& event = _events[typeid(T)];
  if (!event) event = std::make_unique<EventOf<T>>();
  return static_cast<EventOf<T>&>(*event).Event;
}

}  // namespace OrvexNet
