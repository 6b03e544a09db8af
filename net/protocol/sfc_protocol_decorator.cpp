#include "net/protocol/sfc_protocol_decorator.h"

#include <algorithm>

#include "net/protocol/disconnection.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;

SfcProtocolDecorator::SfcProtocolDecorator(Ptr<IConnectionManager> connections, Ptr<SocketManager> sockets,
                                           Ptr<NetworkBehaviorInformation> behavior,
                                           Ptr<SfcPendingList> pending, Ptr<DebugEventMediator> mediator)
    : _connections(std::move(connections)),
      _sockets(std::move(sockets)),
      _behavior(std::move(behavior)),
      _pending(std::move(pending)),
      _mediator(std::move(mediator)) {}

Task<> SfcProtocolDecorator::ConnectAsync(std::string hostname, int32_t port, bool secure) {
  Disconnect(nullptr);
  _protocol = std::make_shared<SfcProtocol>(_connections, _sockets, _behavior, _pending, _mediator);
  _listeners.Add(_protocol->ServerEventReceived, this, &SfcProtocolDecorator::OnEventReceived);
  _listeners.Add(_protocol->ResponseReceived, this, &SfcProtocolDecorator::OnResponseReceived);
  _listeners.Add(_protocol->StateChanged, this, &SfcProtocolDecorator::OnStateChanged);
  _listeners.Add(_protocol->Idle, this, &SfcProtocolDecorator::OnIdle);
  return ConnectInternalAsync(shared_from_this(), _protocol, std::move(hostname), port, secure);
}

Task<> SfcProtocolDecorator::ConnectInternalAsync(Self self, Protocol protocol, std::string hostname,
                                                  int32_t port, bool secure) {
  std::exception_ptr failure;
  try {
    co_await protocol->ConnectAsync(std::move(hostname), port, secure, self->_behavior->SfcTimeout);
  } catch (...) {
    failure = std::current_exception();
  }
  // It may have broken right after the handshake, while nobody listened yet.
  if (!failure) failure = protocol->Failure();
  const bool isCurrent = self->_protocol == protocol;
  if (failure) {
    if (isCurrent) self->Disconnect(failure);
    std::rethrow_exception(failure);
  }
  // Failures of the connecting reach its caller; from now on they concern everybody.
  if (isCurrent) {
    self->_listeners.Add(protocol->UnrecoverableException, self.get(),
                         &SfcProtocolDecorator::OnUnrecoverableException);
  }
}

void SfcProtocolDecorator::Disconnect(std::exception_ptr exception) {
  // Forgotten first, so that handlers that disconnect once more find nothing to do.
  const Protocol protocol = std::exchange(_protocol, nullptr);
  if (!protocol) return;
  _listeners.Clear();
  protocol->Disconnect(exception);
  StateChanged.Raise({SfcProtocolState::Disconnected, exception});
}

// Nobody tells when a line dies. Who waits for an answer and hears nothing at all asks for a sign of life, which a server gives
// that only takes long, and then gives the connection up. Before the login, a server may say nothing until it has let him in.
void SfcProtocolDecorator::WatchLine() {
  constexpr auto LONGEST = Orvex::TimeSpan::FromMilliseconds(8000),
                 HALF = Orvex::TimeSpan::FromMilliseconds(4000),
                 LONGEST_LOGIN = Orvex::TimeSpan::FromMilliseconds(20'000);
  // What comes during a long frame is seen after it.
  constexpr auto LONGEST_FRAME = Orvex::TimeSpan::FromMilliseconds(500);
  const Orvex::MonotonicTime now = Orvex::MonotonicTime::Now();
  const Orvex::TimeSpan passed = std::min(now - std::exchange(_lastUpdate, now), LONGEST_FRAME);
  const uint32_t heard = _protocol ? _protocol->HeardCount() : 0;
  const bool isLoggingIn = State() == SfcProtocolState::AwaitingSalt;
  const bool isSilent = heard == std::exchange(_heardCount, heard) && !_pending->IsEmpty() &&
                        (isLoggingIn || State() == SfcProtocolState::Connected);
  const Orvex::TimeSpan before = std::exchange(_silence, isSilent ? _silence + passed : Orvex::TimeSpan());
  if (!isLoggingIn && before < HALF && _silence >= HALF) return Idle.Raise();
  if (_silence < (isLoggingIn ? LONGEST_LOGIN : LONGEST)) return;
  _silence = {};
  UnrecoverableException.Raise({nullptr, std::make_exception_ptr(DisconnectionTimeOutException())});
}

void SfcProtocolDecorator::Update() {
  WatchLine();
  if (_pending->IsEmpty()) return;
  const Orvex::MonotonicTime now = Orvex::MonotonicTime::Now();
  const auto isOver = [now](const PendingRequest& pending) {
    const std::optional<Orvex::TimeSpan> timeOut = pending.Request->TimeOut;
    // A request that is sent again waits anew from the moment in which it was queued again.
    const Orvex::MonotonicTime since = std::max(pending.TimeSent, pending.TimeQueued);
    return pending.Request->IsCancelled || (timeOut && now - since > *timeOut);
  };
  for (const Ptr<PendingRequest>& pending : _pending->Where(isOver)) {
    if (!_pending->Remove(pending->Request->SequenceId)) continue;
    UnrecoverableException.Raise(
        {pending, std::make_exception_ptr(Engine::TimeoutError(pending->Request->Id()))});
  }
}

void SfcProtocolDecorator::EnqueueRequest(const Ptr<PendingRequest>& pending) {
  if (!_protocol) throw Engine::InvalidOperation("Protocol is uninstantiated");
  _protocol->EnqueueRequest(pending);
}

void SfcProtocolDecorator::Abort(const SfcRequest& request) {
  if (const Ptr<PendingRequest> pending = _pending->Remove(request.SequenceId)) pending->Cancel();
}

void SfcProtocolDecorator::SetSalt(const std::string& salt) {
  if (_protocol) _protocol->SetSalt(salt);
}

void SfcProtocolDecorator::OnEventReceived(const Ptr<SfcServerEvent>& event) {
  _pushed.Raise(event);
  ServerEventReceived.Raise(event);
}

}  // namespace OrvexNet
