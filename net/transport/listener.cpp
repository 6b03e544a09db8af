/*
 * Accepts clients on a loopback port in one endless coroutine and starts another for each client,
 * so that a slow handshake holds up nobody else. These coroutines share one state object and keep
 * it alive themselves, so they may outlast the listener. Without TLS a connection goes straight to
 * the receiver, otherwise after its handshake. Close cancels the accepting, gives the port back
 * and then sets a flag under the lock; connections that come through later are closed instead of
 * handed over.
 */
#include "net/transport/listener.h"

#include <cerrno>
#include <deque>
#include <mutex>
#include <sys/socket.h>

#include "base/tasks/continue_on.h"
#include "engine/core/log.h"
#include "net/transport/secure_connection.h"
#include "net/transport/socket_scheduler.h"
#include "net/transport/time_limit.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;

namespace {

constexpr auto HANDSHAKE_TIME = Orvex::TimeSpan::FromMilliseconds(10'000);
constexpr size_t MOST_HANDSHAKES = 200;
constexpr auto PAUSE_AFTER_FAILURE = Orvex::TimeSpan::FromMilliseconds(100);

}  // namespace

struct Listener::Shared {
  Ptr<SocketManager> Manager;
  Ptr<Socket> Listening;
  Ptr<TlsContext> Tls;
  Accepted Receive;
  Ptr<ConnectionMetrics> Metrics = Engine::New<ConnectionMetrics>();
  // Held while a connection is handed over, so that closing waits for that. The receiver may close the
  // listener himself.
  std::recursive_mutex Lock;
  bool IsClosed = false;
  // Handshakes that aren't over, the oldest first. Those who are silent give way to newcomers.
  using Handshake = std::shared_ptr<Engine::CancellationSource>;
  std::deque<Handshake> Handshakes;

  Handshake Begin() {
    auto begun = std::make_shared<Engine::CancellationSource>();
    Handshake oldest;
    {
      const std::lock_guard lock(Lock);
      Handshakes.push_back(begun);
      // The newcomer is added before the count is checked: the 201st pushes out the oldest, so
      // that 200 remain.
      if (Handshakes.size() > MOST_HANDSHAKES) {
        oldest = std::move(Handshakes.front());
        Handshakes.pop_front();
      }
    }
    // Done after the lock is released, so that whatever reacts to the cancelling doesn't run under
    // it.
    if (oldest) oldest->Cancel();
    return begun;
  }
  void End(const Handshake& handshake) {
    const std::lock_guard lock(Lock);
    // Finds nothing if Begin has already pushed this handshake out.
    std::erase(Handshakes, handshake);
  }

  void Give(const Ptr<IConnection>& connection) {
    const std::lock_guard lock(Lock);
    // The check and the call happen under one hold of the lock, so Close can't set the flag
    // between them.
    if (!IsClosed) return Receive(connection);
    static_cast<void>(connection->CloseAsync(CloseType::Immediate));
  }

  static Task<> Listen(Ptr<Shared> self, Engine::CancellationToken token) {
    co_await Orvex::ContinueOn(*self->Manager->Scheduler());
    // Has no exit of its own: an exception ends it, such as the one from a wait cancelled by
    // Close.
    while (true) {
      co_await self->Manager->Select(self->Listening, SocketEvent::Read, {}, token).OnAnyThread();
      const int handle = accept4(self->Listening->Handle(), nullptr, nullptr, SOCK_CLOEXEC);
      if (handle >= 0) {
        // Not awaited, so that the next client is accepted while this one is still in its
        // handshake.
        HandOver(self, Engine::New<Socket>(handle)).Forget();
      } else if (errno != EAGAIN && errno != ECONNABORTED && errno != EINTR) {
        // Without sockets left, the client would go on waiting and wake this loop for ever.
        Engine::LogWarning("OrvexNet.Framework.Listener", SocketError::FromSystem(errno).what());
        co_await self->Manager->Delay(PAUSE_AFTER_FAILURE, token);
      }
    }
  }

  static Task<> HandOver(Ptr<Shared> self, Ptr<Socket> socket) {
    socket->SendAtOnce();
    const auto plain = Engine::New<SocketConnection>(self->Manager, socket, self->Metrics);
    if (!self->Tls) {
      self->Give(plain);
      co_return;
    }
    Ptr<IConnection> secure;
    const Handshake handshake = self->Begin();
    try {
      // Watches both the time and the handshake's own token, through which Begin pushes out the
      // oldest.
      const TimeLimit limit(self->Manager, HANDSHAKE_TIME, handshake->Token());
      secure = co_await SecureConnection::OpenAsync(self->Manager, plain, self->Tls, {}, limit.Token());
    } catch (const Engine::Error& error) {
      self->End(handshake);
      Engine::LogInfo("OrvexNet.Framework.Listener", std::string("A client was dropped: ") + error.what());
      // OpenAsync has already begun to close the plain connection, so there is nothing left to
      // tidy up.
      co_return;
    }
    self->End(handshake);
    self->Give(secure);
  }
};

// The port is read back from the socket, because 0 leaves the choice to the system. The loop
// starts last, as it uses the shared fields filled in before.
Listener::Listener(Ptr<SocketManager> manager, uint16_t port, Ptr<TlsContext> tls, Accepted accepted)
    : _listening(Socket::ListenOnLoopback(port)), _port(_listening->Port()), _shared(Engine::New<Shared>()) {
  _shared->Manager = std::move(manager);
  _shared->Listening = _listening;
  _shared->Tls = std::move(tls);
  _shared->Receive = std::move(accepted);
  Shared::Listen(_shared, _ending.Token()).Forget();
}

void Listener::Close() {
  _ending.Cancel();
  _listening->StopListening();
  // Waits for a hand-over that is running on another thread.
  const std::lock_guard lock(_shared->Lock);
  _shared->IsClosed = true;
}

}  // namespace OrvexNet
