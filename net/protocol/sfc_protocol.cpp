#include "net/protocol/sfc_protocol.h"

#include "base/tasks/continue_on.h"
#include "engine/core/log.h"
#include "engine/tasks/background.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/errors.h"
#include "net/protocol/messages.h"
#include "net/protocol/packet.h"
#include "net/protocol/request_hash.h"
#include "net/protocol/sfc_serializer.h"
#include "net/transport/socket.h"
#include "net/transport/time_limit.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;

namespace {

constexpr std::string_view CHANNEL = "OrvexNet.Framework.Sfc";

bool IsSocketFailure(const std::exception_ptr& failure) {
  if (!failure) return false;
  try {
    std::rethrow_exception(failure);
  } catch (const SocketError&) {
    return true;
  } catch (const Engine::Error& error) {
    return IsSocketFailure(error.Cause());
  } catch (...) {
    return false;
  }
}

// The request that a response answers, also when the rest of it can't be read.
int64_t SequenceIdOf(const ReceivedCommand& received) {
  try {
    if (received.Fields) return received.Fields->Get("s", SfcRequest::SEQUENCE_ID_UNSET);
  } catch (const Engine::Error&) {
    // Nobody can tell, then.
  }
  return SfcRequest::SEQUENCE_ID_UNSET;
}

std::exception_ptr AsDisconnection(const std::exception_ptr& failure) {
  if (IsSocketFailure(failure)) return std::make_exception_ptr(DisconnectionSocketException(failure));
  return std::make_exception_ptr(DisconnectionException("Disconnected.", failure));
}

}  // namespace

// A request on its way to the connection, as the main thread left it.
struct SfcProtocol::Outgoing {
  Ptr<PendingRequest> Pending;
  Engine::CancellationToken Token;
  std::string Id;
  Ptr<GameServerMap> Fields;
  std::string Salt;
};

SfcProtocol::SfcProtocol(Ptr<IConnectionManager> connections, Ptr<SocketManager> sockets,
                         Ptr<NetworkBehaviorInformation> behavior, Ptr<SfcPendingList> pending,
                         Ptr<DebugEventMediator> mediator)
    : _connections(std::move(connections)),
      _sockets(std::move(sockets)),
      _behavior(std::move(behavior)),
      _pending(std::move(pending)),
      _trace(std::move(mediator)),
      _incoming(_behavior->Protocol.MaximumMessageSize) {}

Task<> SfcProtocol::ConnectAsync(std::string hostname, int32_t port, bool secure,
                                 std::optional<Orvex::TimeSpan> timeout) {
  if (hostname.empty()) throw Engine::ArgumentMissing("hostname");
  if (port < 1 || port > 65535) {
    throw Engine::ArgumentError("Port " + std::to_string(port) + " is out of range. (Parameter 'port')");
  }
  if (_state != SfcProtocolState::Disconnected || _closing) {
    return Task<>::Failed(std::make_exception_ptr(ProtocolAlreadyConnectedException("Can't connect twice.")));
  }
  _trace.Connecting(hostname, uint16_t(port));
  return ConnectInternalAsync(shared_from_this(), std::move(hostname), uint16_t(port), secure, timeout);
}

Task<> SfcProtocol::ConnectInternalAsync(Self self, std::string hostname, uint16_t port, bool secure,
                                         std::optional<Orvex::TimeSpan> timeout) {
  const TimeLimit limit(self->_sockets, timeout, self->_connecting.Token());
  std::exception_ptr failure;
  try {
    // Requests that may leave already wait until the handshake is over.
    co_await self->_writeTurn.AcquireAsync();
    const Orvex::AsynchronousMutex::Holder turn(self->_writeTurn);
    self->ChangeState(SfcProtocolState::Connecting, nullptr);
    self->_connection = co_await self->_connections->ConnectAsync(
        std::move(hostname), port, {}, self->MakeIdleHandler(), secure, limit.Token());
    const auto closing = CloseWhenCancelled(self->_connection, limit.Token());
    co_await Handshake(self);
    limit.Token().ThrowIfCancelled();
  } catch (...) {
    failure = std::current_exception();
  }
  if (!failure) {
    Receive(self).Forget();
    self->ChangeState(SfcProtocolState::AwaitingSalt, nullptr);
    co_return;
  }
  if (limit.Token().IsCancelled()) {
    const char* message = limit.HasExpired() ? "Handshake timed out." : "The connecting was broken off.";
    failure = std::make_exception_ptr(Engine::TimeoutError(message, failure));
  }
  self->_errored = true;
  if (!self->_closing) self->ChangeState(SfcProtocolState::Zombie, failure);
  std::rethrow_exception(failure);
}

Task<> SfcProtocol::Handshake(Self self) {
  try {
    const SfcTrace::Message sent = self->_trace.Begin(Direction::Outgoing);
    self->_trace.Payload(sent, "");
    const std::vector<uint8_t> frame =
        EncodeFrame(*SfcSerializer::ToMap(Packet(Engine::New<HandshakeRequest>(), 0, 0)));
    self->_trace.Packet(sent, BodyOf(frame));
    co_await self->_connection->WriteAsync(frame);
    const std::vector<uint8_t> answer = co_await ReadFrame(self);
    const SfcTrace::Message received = self->_trace.Begin(Direction::Incoming);
    self->_trace.Packet(received, answer);
    // Whatever it says: it only has to be a message.
    self->_trace.Payload(received, ReadCommand(answer, self->_behavior->Protocol.Limits()).Name);
    MessageRegistry::Instance().Check();
  } catch (const AlreadyExistingCommandException&) {
    throw HandshakeTypeInitializationException("Error with GameServerTypeAttribute.",
                                               std::current_exception());
  } catch (...) {
    throw HandshakeException("Error with handshake.", std::current_exception());
  }
}

std::optional<ConnectionIdleHandler> SfcProtocol::MakeIdleHandler() {
  if (!_behavior->SfcKeepAliveFrequency) return {};
  return ConnectionIdleHandler(*_behavior->SfcKeepAliveFrequency, {}, nullptr, [weak = weak_from_this()] {
    const Self self = weak.lock();
    if (!self) return;
    self->Deliver([self] {
      if (self->_state == SfcProtocolState::Connected) self->Idle.Raise();
    });
  });
}

Task<std::vector<uint8_t>> SfcProtocol::ReadFrame(Self self) {
  while (true) {
    if (std::optional<std::vector<uint8_t>> body = self->_incoming.Next()) co_return std::move(*body);
    const int32_t count = co_await self->_connection->ReadAsync(self->_readBuffer, 1).OnAnyThread();
    self->_heardCount++;
    self->_incoming.Add(std::span(self->_readBuffer).first(count));
  }
}

Task<> SfcProtocol::Receive(Self self) {
  std::exception_ptr failure;
  try {
    while (true) {
      const std::vector<uint8_t> body = co_await ReadFrame(self).OnAnyThread();
      co_await Engine::SwitchTo(Engine::Background());
      self->Dispatch(body);
    }
  } catch (...) {
    failure = std::current_exception();
  }
  self->Deliver([self, failure] { self->OnException(nullptr, failure); });
}

void SfcProtocol::Dispatch(const std::vector<uint8_t>& body) {
  const Orvex::MonotonicTime time = Orvex::MonotonicTime::Now();
  const SfcTrace::Message trace = _trace.Begin(Direction::Incoming);
  _trace.Packet(trace, body);
  const Self self = shared_from_this();
  ReceivedCommand received;
  Ptr<Engine::Object> message;
  try {
    received = ReadCommand(body, _behavior->Protocol.Limits());
    const MessageClass* known = MessageRegistry::Instance().FindServerMessage(received.Name);
    if (!known) return _trace.Payload(trace, "");
    message = ReadPayload(*known, received);
  } catch (...) {
    // The stream is sound, only this message isn't what it should be: whoever waits for it is told.
    if (received.Name.empty()) received.Name = FindCommandName(body);
    _trace.Payload(trace, received.Name);
    Deliver([self, sequenceId = SequenceIdOf(received), name = received.Name,
             failure = std::current_exception()] { self->OnUnreadableMessage(name, sequenceId, failure); });
    return;
  }
  if (const Ptr<SfcResponse> response = message.As<SfcResponse>()) {
    response->TimeReceived = time;
    _trace.Payload(trace, received.Name, response->SequenceId, response->Ok);
    Deliver([self, response, size = uint32_t(body.size())] { self->OnResponse(response, size); });
  } else if (const Ptr<SfcServerEvent> event = message.As<SfcServerEvent>()) {
    _trace.Payload(trace, received.Name);
    Deliver([self, event] { self->ServerEventReceived.Raise(event); });
  }
}

void SfcProtocol::Deliver(std::function<void()> call) {
  if (!_main) return;
  _main.Post(Engine::Work([self = shared_from_this(), call = std::move(call)] {
    if (!self->_closing) call();
  }));
}

void SfcProtocol::EnqueueRequest(const Ptr<PendingRequest>& pending) {
  SfcRequest& request = *pending->Request;
  if (request.SequenceId == SfcRequest::SEQUENCE_ID_UNSET) {
    throw ProtocolMissingKeyException("Missing the sequenceId");
  }
  if (CanSend(request)) {
    _pending->Add(pending);
    request.SendingState = SendingState::Sending;
    Send(pending);
  } else if (_behavior->QueuesOffline(request.IsCritical())) {
    _pending->Add(pending);
  } else {
    request.SetNotConnected();
    pending->Completion.SetFailure(Engine::InvalidOperation("Cannot send request now.", request.Error()));
    pending->Cancellation.Cancel();
  }
}

bool SfcProtocol::CanSend(const SfcRequest& request) const {
  switch (_state) {
    case SfcProtocolState::Connecting:
    case SfcProtocolState::AwaitingSalt:
      return request.BelongsToLogin();
    case SfcProtocolState::Connected:
      return !request.RequiresLogin() || !request.BelongsToLogin();
    default:
      return false;
  }
}

void SfcProtocol::Send(const Ptr<PendingRequest>& pending) {
  SfcRequest& request = *pending->Request;
  // Counted before it can fail: a request that can't even be written isn't tried for ever.
  pending->NbAttempts++;
  request.TimeSent = pending->TimeSent = Orvex::MonotonicTime::Now();
  try {
    request.Hash = "";  // gives the hash its place among the fields
    Write(shared_from_this(),
          {pending, pending->Cancellation.Token(), request.Id(), SfcSerializer::ToMap(request), _salt})
        .Forget();
  } catch (...) {
    Deliver([self = shared_from_this(), pending, failure = std::current_exception()] {
      self->OnException(pending, failure);
    });
  }
}

Task<> SfcProtocol::Write(Self self, Outgoing outgoing) {
  std::exception_ptr failure;
  co_await self->_writeTurn.AcquireAsync().OnAnyThread();
  try {
    const Orvex::AsynchronousMutex::Holder turn(self->_writeTurn);
    co_await Engine::SwitchTo(Engine::Background());
    outgoing.Token.ThrowIfCancelled();
    if (!self->_connection) throw SocketError(SocketErrorCode::NotConnected);
    const SfcTrace::Message trace = self->_trace.Begin(Direction::Outgoing);
    self->_trace.Payload(trace, outgoing.Id, outgoing.Fields->Get<int64_t>("s"));
    (*outgoing.Fields)["h"] =
        GenerateHash(*outgoing.Fields, outgoing.Id, outgoing.Salt, self->_behavior->Protocol.RequestHashWord);
    const std::vector<uint8_t> frame = EncodeFrame(MakePacket(outgoing.Id, outgoing.Fields));
    self->_trace.Packet(trace, BodyOf(frame));
    const Task<int32_t> written = self->_connection->WriteAsync(frame);
    co_await Orvex::ConfigureAwait(written, Engine::Background());
  } catch (...) {
    failure = std::current_exception();
  }
  self->Deliver([self, pending = outgoing.Pending, failure, time = Orvex::MonotonicTime::Now()] {
    if (failure) {
      self->OnException(pending, failure);
    } else {
      self->OnSent(pending, time);
    }
  });
}

void SfcProtocol::OnSent(const Ptr<PendingRequest>& pending, Orvex::MonotonicTime time) {
  SfcRequest& request = *pending->Request;
  // The answer may have overtaken this notice.
  if (request.SendingState == SendingState::Sending) {
    request.SendingState = SendingState::Sent;
    request.TimeSent = pending->TimeSent = time;
  }
  request.OnSent();
}

void SfcProtocol::OnResponse(const Ptr<SfcResponse>& response, uint32_t size) {
  // An answer that nobody waits for any more is dropped.
  const Ptr<PendingRequest> pending = _pending->Remove(response->SequenceId);
  if (!pending) return;
  pending->TimeReceived = response->TimeReceived;
  pending->DownloadSize = size;
  ResponseReceived.Raise({pending, response});
}

void SfcProtocol::OnUnreadableMessage(const std::string& name, int64_t sequenceId,
                                      std::exception_ptr failure) {
  Engine::LogWarning(CHANNEL, "A received \"" + name + "\" can't be read: " + Engine::Describe(failure));
  const auto isAnswered = [&](const PendingRequest& pending) {
    const bool hasId = sequenceId != SfcRequest::SEQUENCE_ID_UNSET;
    return pending.Request->Id() == name && (!hasId || pending.Request->SequenceId == sequenceId);
  };
  // As a rule, one request of a command is on its way at a time: the name is enough when the id can't be read.
  const std::vector<Ptr<PendingRequest>> answered = _pending->Where(isAnswered);
  if (!answered.empty()) OnException(answered.front(), failure);
}

void SfcProtocol::OnException(const Ptr<PendingRequest>& pending, std::exception_ptr failure) {
  // The list may know its sequence id again by now: a cancelled request can be sent once more.
  if (pending && pending->IsOver()) return;
  if (pending && pending->Cancellation.IsCancelled()) {
    _pending->Remove(pending->Request->SequenceId);
    pending->Cancel();
    return;
  }
  _errored = true;
  failure = AsDisconnection(failure);
  if (!pending) _failure = failure;
  UnrecoverableException.Raise({pending, failure});
}

void SfcProtocol::SetSalt(const std::string& salt) {
  if (_state != SfcProtocolState::AwaitingSalt) return;
  _salt = salt;
  ChangeState(SfcProtocolState::Connected, nullptr);
}

void SfcProtocol::Disconnect(std::exception_ptr exception) {
  if (_closing) return;
  _closing = true;
  _connecting.Cancel();
  if (_connection) {
    _trace.Disconnected();
    // Nobody waits for the end, and a connection that is closed already has nothing to say.
    _connection->CloseAsync(_errored ? CloseType::Forced : CloseType::Immediate).WhenDone([] {});
  }
  ChangeState(SfcProtocolState::Disconnected, exception);
}

void SfcProtocol::ChangeState(SfcProtocolState state, std::exception_ptr cause) {
  if (state == _state) return;
  _state = state;
  StateChanged.Raise({state, cause});
}

}  // namespace OrvexNet
