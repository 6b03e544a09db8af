// One connection to the game server: connects, shakes hands, writes requests in the order in which they were
// enqueued, and hands over what comes in the order in which the server sent it. It serves one connection
// attempt; the decorator makes a new one each time, and must disconnect it.
//
// Everything here is called on the main thread, and every event is raised there. Messages are encoded and
// decoded on background threads, which never touch a request: they work on the map that was made of it.
#pragma once
#include <array>
#include <atomic>
#include <memory>

#include "base/tasks/asynchronous_mutex.h"
#include "engine/core/event.h"
#include "net/protocol/frame.h"
#include "net/protocol/network_behavior.h"
#include "net/protocol/request_list.h"
#include "net/protocol/sfc_trace.h"
#include "net/transport/connection_manager.h"

namespace OrvexNet {

enum class SfcProtocolState : uint8_t {
  Disconnected,  // not connected yet, or not any more
  Zombie,        // could not connect
  Connecting,
  AwaitingSalt,  // only requests that need no login, and the login itself, may leave
  Connected
};

struct SfcProtocolStateArgs {
  SfcProtocolState State;
  std::exception_ptr Exception;
};
struct SfcProtocolResponseArgs {
  Engine::Ptr<PendingRequest> Pending;
  Engine::Ptr<SfcResponse> Response;
};
struct SfcProtocolExceptionArgs {
  // None when the failure ended the connection itself.
  Engine::Ptr<PendingRequest> Pending;
  std::exception_ptr Exception;
};

class ProtocolAlreadyConnectedException : public Engine::Error {
  using Error::Error;
};
class ProtocolMissingKeyException : public Engine::Error {
  using Error::Error;
};
class HandshakeException : public Engine::Error {
  using Error::Error;
};
// The message classes contradict each other.
class HandshakeTypeInitializationException : public HandshakeException {
  using HandshakeException::HandshakeException;
};

class SfcProtocol : public std::enable_shared_from_this<SfcProtocol> {
 public:
  SfcProtocol(Engine::Ptr<IConnectionManager> connections, Engine::Ptr<SocketManager> sockets,
              Engine::Ptr<NetworkBehaviorInformation> behavior, Engine::Ptr<SfcPendingList> pending,
              Engine::Ptr<DebugEventMediator> mediator);

  Engine::Event<const SfcProtocolExceptionArgs&> UnrecoverableException;
  Engine::Event<const Engine::Ptr<SfcServerEvent>&> ServerEventReceived;
  Engine::Event<const SfcProtocolResponseArgs&> ResponseReceived;
  Engine::Event<const SfcProtocolStateArgs&> StateChanged;
  Engine::Event<> Idle;

  SfcProtocolState State() const { return _state; }
  // What broke the connection, or none. UnrecoverableException has told it, too.
  std::exception_ptr Failure() const { return _failure; }
  // Grows whenever anything comes from the server, also the pieces of a long message.
  uint32_t HeardCount() const { return _heardCount; }
  // The time-out covers everything up to the answer of the server's handshake. Bad arguments throw at once.
  Engine::Task<> ConnectAsync(std::string hostname, int32_t port, bool secure,
                              std::optional<Orvex::TimeSpan> timeout);
  // The exception becomes the cause that StateChanged tells. Nothing is raised after that.
  void Disconnect(std::exception_ptr exception);
  // Sends the request, keeps it in the pending list unsent, or ends it, as its login and the offline policy
  // say.
  void EnqueueRequest(const Engine::Ptr<PendingRequest>& pending);
  // Comes with the login's answer and opens the connection for all requests.
  void SetSalt(const std::string& salt);

 private:
  using Self = std::shared_ptr<SfcProtocol>;
  struct Outgoing;

  static Engine::Task<> ConnectInternalAsync(Self self, std::string hostname, uint16_t port, bool secure,
                                             std::optional<Orvex::TimeSpan> timeout);
  static Engine::Task<> Handshake(Self self);
  static Engine::Task<> Receive(Self self);
  static Engine::Task<std::vector<uint8_t>> ReadFrame(Self self);
  static Engine::Task<> Write(Self self, Outgoing outgoing);

  // Background threads.
  void Dispatch(const std::vector<uint8_t>& body);
  void Deliver(std::function<void()> call);

  bool CanSend(const SfcRequest& request) const;
  void Send(const Engine::Ptr<PendingRequest>& pending);
  void OnSent(const Engine::Ptr<PendingRequest>& pending, Orvex::MonotonicTime time);
  void OnResponse(const Engine::Ptr<SfcResponse>& response, uint32_t size);
  void OnUnreadableMessage(const std::string& name, int64_t sequenceId, std::exception_ptr failure);
  void OnException(const Engine::Ptr<PendingRequest>& pending, std::exception_ptr failure);
  void ChangeState(SfcProtocolState state, std::exception_ptr cause);
  std::optional<ConnectionIdleHandler> MakeIdleHandler();

  const Engine::Ptr<IConnectionManager> _connections;
  const Engine::Ptr<SocketManager> _sockets;
  const Engine::Ptr<NetworkBehaviorInformation> _behavior;
  const Engine::Ptr<SfcPendingList> _pending;
  SfcTrace _trace;

  // The way from other threads to the main one, which may end before they do.
  const Engine::Dispatcher::Address _main = Engine::Dispatcher::CurrentAddress();

  SfcProtocolState _state = SfcProtocolState::Disconnected;
  bool _closing = false;
  bool _errored = false;
  std::exception_ptr _failure;
  std::string _salt;
  Engine::CancellationSource _connecting;
  // Set once, by who holds the write turn.
  Engine::Ptr<IConnection> _connection;
  // These two belong to whoever reads.
  FrameDecoder _incoming;
  std::array<uint8_t, 16 * 1024> _readBuffer;
  std::atomic<uint32_t> _heardCount = 0;
  Orvex::AsynchronousMutex _writeTurn;
};

}  // namespace OrvexNet
