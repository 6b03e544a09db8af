/*
 * Connects to a host by trying its addresses in turn, then moves bytes over the socket and takes
 * the connection through its states to the end. Reads and writes share one routine, with a turn
 * for each direction so that transfers in it run one after the other. State changes belong to the
 * socket thread, which the operations move to first. However the connection ends, End records the
 * reason, closes the socket and so wakes the waiting transfers, which then fail with that reason.
 * An optional idle watch runs beside this and holds the connection only weakly.
 */
#include "net/transport/socket_connection.h"

#include <algorithm>
#include <cerrno>
#include <sys/socket.h>

#include "base/support/atomic_maximum.h"
#include "base/tasks/continue_on.h"
#include "engine/core/contains.h"
#include "net/transport/dns_resolver.h"
#include "net/transport/socket_scheduler.h"

namespace OrvexNet {

using Engine::CancellationToken;
using Engine::Ptr;
using Engine::Task;
using Orvex::ContinueOn;
using Orvex::MonotonicTime;

namespace {

// Makes the exception without throwing it, for End to keep as the reason that later transfers fail
// with.
std::exception_ptr Because(SocketErrorCode code) { return std::make_exception_ptr(SocketError(code)); }

Task<Ptr<Socket>> Open(Ptr<SocketManager> manager, std::string address, uint16_t port,
                       CancellationToken token) {
  const Ptr<Socket> socket = Socket::Connect(address, port);
  co_await manager->Select(socket, SocketEvent::Write, {}, token).OnAnyThread();
  if (const auto error = socket->ConnectError()) throw *error;
  co_return socket;
}

// Names can take the system long, and it can't be told to stop; its late answer is dropped.
Task<std::vector<std::string>> UntilCancelled(Task<std::vector<std::string>> answer,
                                              CancellationToken token) {
  // Settled by the answer or by the cancelling, whichever comes first. Both callbacks hold their
  // own copy, because the answer may arrive after this function has ended.
  const Engine::TaskSource<std::vector<std::string>> first;
  const auto registration = token.WhenCancelled([first] { first.SetCancelled(); });
  answer.WhenDone([first, answer] {
    if (const auto failure = answer.Failure()) {
      first.SetFailure(failure);
    } else {
      first.SetResult(answer.Result());
    }
  });
  co_return co_await first.GetTask();
}

Task<std::vector<std::string>> Resolve(Ptr<IDnsResolver> resolver, std::string hostname,
                                       Ptr<ConnectionMetrics> metrics, CancellationToken token) {
  std::vector<std::string> addresses;
  try {
    addresses = co_await UntilCancelled(resolver->ResolveAsync(hostname), token);
  } catch (const Engine::Cancelled&) {
    // The caller gave up, which is no failure of the resolver, so it isn't counted as one.
    throw;
  } catch (...) {
    metrics->Setup.ResolutionFailureCount++;
    throw;
  }
  // ConnectAsync relies on this: it takes the first address without looking whether there is one.
  if (addresses.empty()) {
    metrics->Setup.ResolutionFailureCount++;
    throw Engine::InvalidOperation("No usable addresses.");
  }
  // Addresses with a colon, the IPv6 ones, go first, and each group keeps the system's order. If A
  // and C are IPv4 and B and D are IPv6, A B C D becomes B D A C.
  std::ranges::stable_partition(addresses,
                                [](const std::string& address) { return Engine::Contains(address, ':'); });
  co_return addresses;
}

}  // namespace

// Counts a transfer from its admission until it ends in whatever way, including the time it waits
// for its turn. The idle filter learns from the same count which directions are in use.
class SocketConnection::Operation {
 public:
  explicit Operation(Direction& direction) : _direction(direction) {
    _direction.Metrics.RequestedCount++;
    // The first transfer finds 0 and counts as inline. A second one, started while that runs,
    // finds 1, counts as queued and raises the peak to at least 2.
    if (_direction.Pending++ == 0) {
      _direction.Metrics.InlineCount++;
    } else {
      _direction.Metrics.QueuedCount++;
    }
    Orvex::RaiseToAtLeast(_direction.Metrics.PeakQueueSize, _direction.Pending);
  }
  ~Operation() { _direction.Pending--; }
  Operation(const Operation&) = delete;
  Operation& operator=(const Operation&) = delete;

 private:
  Direction& _direction;
};

Task<Ptr<SocketConnection>> SocketConnection::ConnectAsync(Ptr<SocketManager> manager,
                                                           Ptr<IDnsResolver> resolver, std::string hostname,
                                                           uint16_t port, Metrics metrics,
                                                           CancellationToken token) {
  const std::vector<std::string> addresses = co_await Resolve(resolver, hostname, metrics, token);
  // Ends by returning or throwing. With three addresses, socket failures at 0 and 1 are counted
  // and passed over, and one at 2 goes to the caller. A cancellation is no SocketError and leaves
  // at once, without trying the rest.
  for (size_t i = 0;; i++) {
    try {
      const Ptr<Socket> socket = co_await Open(manager, addresses[i], port, token);
      co_return Engine::New<SocketConnection>(manager, socket, metrics);
    } catch (const SocketError&) {
      metrics->Setup.SocketFailureCount++;
      if (i + 1 == addresses.size()) throw;
    }
  }
}

// Both directions refer to counters inside the metrics, so the metrics have to be declared before
// them in the class and live as long as they do.
SocketConnection::SocketConnection(Ptr<SocketManager> manager, Ptr<Socket> socket, Metrics metrics)
    : _manager(std::move(manager)),
      _socket(std::move(socket)),
      _metrics(std::move(metrics)),
      _reads{.Event = SocketEvent::Read, .Metrics = _metrics->Read},
      _writes{.Event = SocketEvent::Write, .Metrics = _metrics->Write} {}

// The watch doesn't own the connection, so it may still be in its delay now; this ends it without
// waiting for the time to run out.
SocketConnection::~SocketConnection() { _idleWatch.Cancel(); }

Task<int32_t> SocketConnection::ReadAsync(std::span<uint8_t> buffer, int32_t required) {
  return Transfer(shared_from_this(), &_reads, buffer, required);
}

Task<int32_t> SocketConnection::WriteAsync(std::span<const uint8_t> data, int32_t required) {
  // Sending only reads them.
  return Transfer(shared_from_this(), &_writes, {const_cast<uint8_t*>(data.data()), data.size()}, required);
}

Task<int32_t> SocketConnection::Transfer(Self self, Direction* direction, std::span<uint8_t> bytes,
                                         int32_t required) {
  if (required > static_cast<int64_t>(bytes.size()))
    throw Engine::RangeError("More than the buffer holds. (Parameter 'required')");
  co_await ContinueOn(*self->_manager->Scheduler());
  // Refused before queueing, so that a hopeless transfer doesn't wait for its turn first. What
  // changes during the wait is noticed by Move.
  self->CheckCanStart(*direction);
  const Operation operation(*direction);
  self->_lastActivity = MonotonicTime::Now();
  co_await direction->Turn.AcquireAsync();
  const Orvex::AsynchronousMutex::Holder turn(direction->Turn);

  // With a buffer of 100 bytes, -1 asks for all 100, 0 is raised to 1, and 40 is enough at 40
  // although more may be taken. An empty buffer needs 0 and finishes without a call to the socket.
  const size_t enough = required < 0 ? bytes.size() : std::min<size_t>(std::max(required, 1), bytes.size());
  size_t done = 0;
  while (done < enough) {
    // Tries first and waits only when the socket isn't ready, which spares a wait whenever data or
    // room is already there.
    if (const std::optional<size_t> moved = self->Move(*direction, bytes.subspan(done))) {
      done += *moved;
      continue;
    }
    try {
      co_await self->_manager->Select(self->_socket, direction->Event).OnAnyThread();
    } catch (const Engine::Cancelled&) {
      // End closes the socket, and that cancels this wait. With its reason set, the loop goes on
      // and Move throws that; without one, the cancelling itself is passed on.
      if (!self->_endReason) throw;  // else the next move tells why
    }
  }
  (done == bytes.size() ? direction->Metrics.FullCompletionCount
                        : direction->Metrics.PartialCompletionCount)++;
  co_return static_cast<int32_t>(done);
}

void SocketConnection::CheckCanStart(const Direction& direction) const {
  // Comes before the state, so that a direction that was shut in order reports Shutdown, also
  // after the connection has ended.
  if (direction.IsShut) {
    direction.Metrics.ShutdownFailureCount++;
    throw SocketError(SocketErrorCode::Shutdown);
  }
  const bool isOpen = _state == State::Connected || _state == State::EndOfFile;
  // A graceful close waits for the peer's end, which only a read can find. Reads may therefore
  // still start meanwhile, but writes may not.
  const bool isReadingOut =
      _state == State::Disconnecting && _closeType == CloseType::Graceful && &direction == &_reads;
  if (!isOpen && !isReadingOut) {
    direction.Metrics.StateFailureCount++;
    throw SocketError(SocketErrorCode::NotConnected);
  }
}

std::optional<size_t> SocketConnection::Move(Direction& direction, std::span<uint8_t> bytes) {
  if (_endReason) {
    direction.Metrics.ForcedFailureCount++;
    std::rethrow_exception(_endReason);
  }
  const bool reads = &direction == &_reads;
  direction.Metrics.SocketCallCount++;
  // Without MSG_NOSIGNAL, sending after the peer has gone would raise SIGPIPE, which by default
  // ends the process.
  const ssize_t moved = reads ? recv(_socket->Handle(), bytes.data(), bytes.size(), 0)
                              : send(_socket->Handle(), bytes.data(), bytes.size(), MSG_NOSIGNAL);
  if (moved < 0) {
    if (errno == EAGAIN || errno == EWOULDBLOCK || errno == EINTR) {
      direction.Metrics.SocketBlockCount++;
      // Nothing moved and nothing failed: Transfer waits for the socket and tries again, also
      // after an interrupted call.
      return {};
    }
    direction.Metrics.SocketErrorCount++;
    // Built before End, whose system calls may overwrite errno.
    const SocketError error = SocketError::FromSystem(errno);
    End(std::make_exception_ptr(error), CloseType::Forced);
    throw error;
  }
  direction.Metrics.SocketCompleteCount++;
  // Zero bytes means the peer's end, since Transfer doesn't come here with an empty span.
  if (reads && moved == 0) {
    HandleReadEof();
    throw SocketError(SocketErrorCode::Shutdown);
  }
  direction.Metrics.TotalBytes += moved;
  _lastActivity = MonotonicTime::Now();
  return static_cast<size_t>(moved);
}

// Ends the reading side. An open connection is then closed from this side too, once its writes are
// done; if a Close is already under way, it is only told that the reads have ended.
void SocketConnection::HandleReadEof() {
  _reads.IsShut = true;
  _metrics->Teardown.ReceivedReadEofCount++;
  _readsEnded.SetResult();
  if (_state != State::Connected) return;
  _state = State::EndOfFile;
  EndAfterWrites(shared_from_this()).Forget();
}

Task<> SocketConnection::EndAfterWrites(Self self) {
  // Holding the turn means that no write is halfway, so the shutdown can't cut one off.
  co_await self->_writes.Turn.AcquireAsync();
  const Orvex::AsynchronousMutex::Holder turn(self->_writes.Turn);
  if (self->_state != State::EndOfFile) co_return;  // somebody closes it
  self->ShutDownWrites();
  self->End(Because(SocketErrorCode::Shutdown), CloseType::Graceful);
}

Task<> SocketConnection::CloseAsync(CloseType type) { return Close(shared_from_this(), type); }

Task<> SocketConnection::Close(Self self, CloseType type) {
  co_await ContinueOn(*self->_manager->Scheduler());
  ConnectionMetrics::TeardownCounts& counts = self->_metrics->Teardown;
  // The check and the change of state below have no wait between them, so of two closes just one
  // goes on and the other fails.
  if (self->_state != State::Connected && self->_state != State::EndOfFile) {
    counts.StateFailureCount++;
    throw SocketError(SocketErrorCode::NotConnected);
  }
  self->_state = State::Disconnecting;
  self->_closeType = type;
  self->_idleWatch.Cancel();
  if (type == CloseType::Forced) {
    counts.ForcedRequestCount++;
    // Doesn't wait for the write turn: closing the socket wakes the transfers in progress, and
    // they fail with this reason.
    self->End(Because(SocketErrorCode::ConnectionReset), type);
    co_return;
  }
  (type == CloseType::Graceful ? counts.GracefulRequestCount : counts.ImmediateRequestCount)++;

  // Lets the write in progress finish, so that its data leaves before the end of the stream.
  co_await self->_writes.Turn.AcquireAsync();
  const Orvex::AsynchronousMutex::Holder turn(self->_writes.Turn);
  if (self->_state == State::Disconnected) co_return;  // it broke while it was sending
  self->ShutDownWrites();
  if (!self->_reads.IsShut && type == CloseType::Graceful) {
    counts.WaitReadEofCount++;
    // Completed by a read that reaches the peer's end, or by End if the connection breaks. In the
    // second case the call to End below does nothing.
    co_await self->_readsEnded.GetTask();
  } else if (!self->_reads.IsShut) {
    counts.ForcedReadEofCount++;
  }
  self->End(Because(SocketErrorCode::Shutdown), type);
}

// The caller must hold the write turn, as both callers do.
void SocketConnection::ShutDownWrites() {
  shutdown(_socket->Handle(), SHUT_WR);
  _writes.IsShut = true;
  _metrics->Teardown.SentWriteEofCount++;
}

void SocketConnection::End(const std::exception_ptr& reason, CloseType type) {
  // The first end wins, and its reason stays the one that transfers report.
  if (_state == State::Disconnected) return;
  _state = State::Disconnected;
  // Set before the socket is closed, because that wakes the waiting transfers, which look for it.
  _endReason = reason;
  if (type == CloseType::Forced) {
    _socket->ResetOnClose();
  } else {
    _socket->DropReceived();
  }
  // Comes after the steps above, since they need the handle that this gives up.
  _socket->Close();
  _idleWatch.Cancel();
  // Releases a graceful Close that would otherwise wait for an end of reading that can't come any
  // more.
  _readsEnded.SetResult();
}

void SocketConnection::WatchIdle(std::optional<ConnectionIdleHandler> handler) {
  // Takes all it needs as parameters: they are kept in the coroutine's frame, while captures would
  // be gone with the lambda when WatchIdle returns.
  const auto replace = [](Self self, std::optional<ConnectionIdleHandler> handler) -> Task<> {
    co_await ContinueOn(*self->_manager->Scheduler());
    self->_idleWatch.Cancel();
    // A cancelled source stays cancelled, so the next watch needs a new one.
    self->_idleWatch = Engine::CancellationSource();
    if (!handler || self->_state != State::Connected) co_return;
    self->_lastActivity = MonotonicTime::Now();
    Watch(self, self->_manager, *handler, self->_idleWatch.Token()).Forget();
  };
  replace(shared_from_this(), std::move(handler)).Forget();
}

Task<> SocketConnection::Watch(std::weak_ptr<SocketConnection> weak, Ptr<SocketManager> manager,
                               ConnectionIdleHandler handler, CancellationToken token) {
  Orvex::TimeSpan rest = handler.Delay;
  while (true) {
    co_await manager->Delay(rest, token);
    // Owned for this round alone and let go before the next delay, so that the watch doesn't keep
    // a dropped connection alive.
    const Self self = weak.lock();
    if (!self) co_return;
    // Traffic meanwhile only moves the end of the delay, so that it costs no timer of its own.
    rest = handler.Delay - self->_lastActivity.Elapsed();
    // With a delay of 60 seconds and the last traffic 20 seconds ago, 40 remain and it waits on.
    // At 60 or more nothing remains and the handler is due.
    if (rest > Orvex::TimeSpan()) continue;
    // A connection that stays silent is looked at again after another full delay, even if the
    // filter has just turned it down.
    rest = handler.Delay;
    self->_lastActivity = MonotonicTime::Now();
    self->CallIfIdle(handler);
  }
}

void SocketConnection::CallIfIdle(const ConnectionIdleHandler& handler) {
  if (_state != State::Connected || !Accepts(handler)) return;
  ConnectionMetrics::IdleCounts& counts = _metrics->Idle;
  // With a context, the callback is only posted there, and what it throws doesn't come back here.
  // Without one it runs directly on this thread.
  if (handler.Context) {
    counts.CallbackAsynchronousCount++;
    handler.Context->Post(Engine::Work(handler.Callback));
    return;
  }
  counts.CallbackSynchronousCount++;
  try {
    handler.Callback();
  } catch (...) {
    counts.CallbackErrorCount++;
    // The exception becomes the end reason, so transfers in progress and later calls to Move fail
    // with it.
    End(std::current_exception(), CloseType::Forced);
  }
}

bool SocketConnection::Accepts(const ConnectionIdleHandler& handler) {
  if (!handler.Filter) return true;
  // A waiting read gives Read, transfers both ways give both flags, and a connection that nobody
  // is using gives None.
  const SocketEvent waitsFor = (_reads.Pending ? SocketEvent::Read : SocketEvent::None) |
                               (_writes.Pending ? SocketEvent::Write : SocketEvent::None);
  try {
    const bool accepts = handler.Filter(waitsFor);
    (accepts ? _metrics->Idle.FilterAcceptCount : _metrics->Idle.FilterRejectCount)++;
    return accepts;
  } catch (...) {
    _metrics->Idle.FilterErrorCount++;
    // A filter that throws counts as a refusal, and unlike a failing callback it leaves the
    // connection open.
    return false;
  }
}

}  // namespace OrvexNet
