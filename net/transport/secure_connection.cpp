/*
 * Runs a TLS session on top of a plain connection. The session works in memory; Send and Receive
 * carry its bytes to and from the plain connection. OpenAsync alternates between the two until the
 * handshake is done, then Read takes decrypted data out of the session and Write puts data in.
 * Each operation moves to the socket thread before it touches the session and keeps the connection
 * alive through a shared pointer. A graceful Close tells the peer that no more comes and waits
 * until reading has ended.
 */
#include "net/transport/secure_connection.h"

#include <algorithm>

#include "base/tasks/continue_on.h"
#include "net/transport/socket_scheduler.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;
using Orvex::ContinueOn;

Task<Ptr<SecureConnection>> SecureConnection::OpenAsync(Ptr<SocketManager> manager,
                                                        Ptr<SocketConnection> plain, Ptr<TlsContext> context,
                                                        std::string hostname,
                                                        Engine::CancellationToken token) {
  co_await ContinueOn(*manager->Scheduler());
  // Stays in place until this function ends, so that cancelling also breaks off a handshake that
  // waits for a silent peer.
  const auto breaksOff = CloseWhenCancelled(plain, token);
  std::exception_ptr failure;
  try {
    const auto connection = Engine::New<SecureConnection>(manager, plain, *context, hostname);
    co_await Handshake(connection.Shared());
    // The token may be cancelled just as the last step succeeds. The plain connection is then
    // being closed, and must not be handed out.
    token.ThrowIfCancelled();
    co_return connection;
  } catch (...) {
    failure = std::current_exception();
  }
  static_cast<void>(plain->CloseAsync(CloseType::Immediate));
  // Cancelling closes the plain connection, which makes the handshake fail with a socket error.
  // The caller gets the cancellation instead of that side effect.
  token.ThrowIfCancelled();
  std::rethrow_exception(failure);
}

SecureConnection::SecureConnection(Ptr<SocketManager> manager, Ptr<SocketConnection> plain,
                                   const TlsContext& context, const std::string& hostname)
    : _manager(std::move(manager)), _plain(std::move(plain)), _session(context, hostname) {}

Task<> SecureConnection::Handshake(Self self) {
  while (true) {
    bool isDone = false;
    try {
      isDone = self->_session.Handshake();
    } catch (...) {
      static_cast<void>(Send(self));  // tells the peer why
      throw;
    }
    // Comes before the check for the end, because the last step may leave bytes that the peer
    // needs to finish its own handshake.
    co_await Send(self);
    if (isDone) co_return;
    co_await Receive(self);
  }
}

Task<> SecureConnection::Send(Self self) {
  // Stays in this coroutine's frame until the write is over, since the plain connection gets only
  // a view of it.
  const std::vector<uint8_t> data = self->_session.TakeOut();
  if (!data.empty()) co_await self->_plain->WriteAsync(data);
}

Task<> SecureConnection::Receive(Self self) {
  // The plain connection raises 0 to 1, so this returns with whatever has come, from one byte up
  // to the full 16 KiB.
  const int32_t count = co_await self->_plain->ReadAsync(self->_received, 0);
  self->_session.TakeIn(std::span(self->_received).first(count));
}

Task<int32_t> SecureConnection::ReadAsync(std::span<uint8_t> buffer, int32_t required) {
  return Read(shared_from_this(), buffer, required);
}

Task<int32_t> SecureConnection::Read(Self self, std::span<uint8_t> buffer, int32_t required) {
  if (required > static_cast<int64_t>(buffer.size())) {
    throw Engine::RangeError("More than the buffer holds. (Parameter 'required')");
  }
  co_await ContinueOn(*self->_manager->Scheduler());
  // One reader at a time: they share the receive buffer, and two at once would each get pieces of
  // the other's data.
  co_await self->_readTurn.AcquireAsync();
  const Orvex::AsynchronousMutex::Holder turn(self->_readTurn);

  const size_t enough = required < 0 ? buffer.size() : std::min<size_t>(std::max(required, 1), buffer.size());
  size_t done = 0;
  while (done < enough) {
    // Stands outside the try, so that EndReads isn't called a second time by the handler below.
    if (self->_readsShut) throw SocketError(SocketErrorCode::Shutdown);
    try {
      const std::optional<size_t> count = self->_session.Read(buffer.subspan(done));
      if (!count) {
        // The session may have something to say before the peer goes on, so that leaves first.
        co_await Send(self);
        co_await Receive(self);
      } else if (*count == 0) {
        // The peer has ended its side. The loop goes round once more and throws at its top.
        self->EndReads();
      } else {
        done += *count;
      }
    } catch (...) {
      self->EndReads();
      throw;
    }
  }
  co_return static_cast<int32_t>(done);
}

// A graceful Close waits for this, and only Read calls it: somebody must read on until the peer's
// end or a failure, or that close doesn't finish.
void SecureConnection::EndReads() {
  _readsShut = true;
  _readsEnded.SetResult();
}

Task<int32_t> SecureConnection::WriteAsync(std::span<const uint8_t> data, int32_t) {
  return Write(shared_from_this(), data);
}

Task<int32_t> SecureConnection::Write(Self self, std::span<const uint8_t> data) {
  co_await ContinueOn(*self->_manager->Scheduler());
  if (self->_writesShut) throw SocketError(SocketErrorCode::Shutdown);
  self->_session.Write(data);
  co_await Send(self);
  co_return static_cast<int32_t>(data.size());
}

Task<> SecureConnection::CloseAsync(CloseType type) { return Close(shared_from_this(), type); }

Task<> SecureConnection::Close(Self self, CloseType type) {
  co_await ContinueOn(*self->_manager->Scheduler());
  // Lets one close through; later ones fail here, whatever their type.
  if (self->_closed.exchange(true)) throw SocketError(SocketErrorCode::NotConnected);
  self->_writesShut = true;
  self->_plain->WatchIdle({});
  if (type != CloseType::Forced) {
    try {
      self->_session.End();
      co_await Send(self);
    } catch (const Engine::Error&) {
      // The peer can't be told properly any more, so the rest is done as a forced close, which
      // doesn't wait for it.
      type = CloseType::Forced;
    }
  }
  // The peer sends no more by then, so that the plain connection need not wait for it once more.
  if (type == CloseType::Graceful) co_await self->_readsEnded.GetTask();
  try {
    co_await self->_plain->CloseAsync(type == CloseType::Graceful ? CloseType::Immediate : type);
  } catch (const SocketError& error) {
    if (error.Code != SocketErrorCode::NotConnected) throw;  // the peer was quicker
  }
}

void SecureConnection::WatchIdle(std::optional<ConnectionIdleHandler> handler) {
  if (!_closed) _plain->WatchIdle(std::move(handler));
}

}  // namespace OrvexNet
