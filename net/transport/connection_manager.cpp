/*
 * Opens plain and TLS connections. The call checks its arguments, then a coroutine moves to the
 * socket scheduler, puts one time limit over the whole attempt and counts how it ends, while an
 * inner coroutine makes the plain connection and wraps it in TLS if asked. Both coroutines are
 * static and get resolver, sockets, TLS context and metrics by value, so an attempt under way
 * doesn't need the manager itself to live on.
 */
#include "net/transport/connection_manager.h"

#include "base/tasks/continue_on.h"
#include "net/runtime/network_information.h"
#include "net/transport/dns_resolver.h"
#include "net/transport/secure_connection.h"
#include "net/transport/socket_scheduler.h"
#include "net/transport/time_limit.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;

ConnectionManager::ConnectionManager(Ptr<IDnsResolver> resolver, Ptr<SocketManager> socketManager,
                                     const std::string& authoritiesFile)
    : _shared{std::move(resolver), std::move(socketManager), TlsContext::ForClients(authoritiesFile),
              Engine::New<ConnectionMetrics>()} {}

ConnectionManager::ConnectionManager(Ptr<IDnsResolver> resolver, Ptr<SocketManager> socketManager,
                                     const Ptr<NetworkInformation>& information)
    : ConnectionManager(std::move(resolver), std::move(socketManager), information->TrustedAuthoritiesFile) {}

Task<Ptr<IConnection>> ConnectionManager::ConnectAsync(std::string hostname, uint16_t port,
                                                       std::optional<Orvex::TimeSpan> timeout,
                                                       std::optional<ConnectionIdleHandler> idle, bool secure,
                                                       Engine::CancellationToken token) {
  // This method is no coroutine, so both checks throw at the call itself and not through the task.
  if (hostname.empty()) throw Engine::ArgumentMissing("hostname");
  if (port == 0) throw Engine::RangeError("Port 0 is no peer's. (Parameter 'port')");
  return OpenInTime(_shared, std::move(hostname), port, timeout, std::move(idle), secure, std::move(token));
}

Task<Ptr<IConnection>> ConnectionManager::OpenInTime(Shared shared, std::string hostname, uint16_t port,
                                                     std::optional<Orvex::TimeSpan> timeout,
                                                     std::optional<ConnectionIdleHandler> idle, bool secure,
                                                     Engine::CancellationToken token) {
  co_await Orvex::ContinueOn(*shared.Sockets->Scheduler());
  ConnectionMetrics::SetupCounts& counts = shared.Metrics->Setup;
  counts.RequestedCount++;
  // Made before the first step, so that its token covers resolution, connecting and handshake
  // together.
  const TimeLimit limit(shared.Sockets, timeout, token);
  try {
    const Ptr<IConnection> connection = co_await Open(shared, hostname, port, secure, limit.Token());
    // Watching starts only when the connection is complete; a slow handshake is never reported as
    // idle.
    if (idle) connection->WatchIdle(std::move(idle));
    co_return connection;
  } catch (const Engine::Cancelled&) {
    (limit.HasExpired() ? counts.TimeoutCount : counts.CancellationCount)++;
    // The caller gets the same exception for a time-out and for its own cancellation; only the
    // counts tell them apart.
    throw;
  }
}

Task<Ptr<IConnection>> ConnectionManager::Open(Shared shared, std::string hostname, uint16_t port,
                                               bool secure, Engine::CancellationToken token) {
  const Ptr<SocketConnection> plain = co_await SocketConnection::ConnectAsync(
      shared.Sockets, shared.Resolver, hostname, port, shared.Metrics, token);
  if (!secure) co_return plain;
  try {
    co_return co_await SecureConnection::OpenAsync(shared.Sockets, plain, shared.Tls, hostname, token);
  } catch (const Engine::Cancelled&) {
    // A handshake that was broken off is no TLS failure. OpenInTime counts it, and counting it
    // here too would book one attempt twice.
    throw;
  } catch (...) {
    shared.Metrics->Setup.SslFailureCount++;
    throw;
  }
}

}  // namespace OrvexNet
