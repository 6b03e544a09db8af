// Opens all connections of the networking framework but those of HTTP requests.
#pragma once
#include <optional>
#include <string>

#include "net/transport/connection.h"
#include "net/transport/connection_metrics.h"

namespace OrvexNet {

class NetworkInformation;

class IConnectionManager {
 public:
  virtual ~IConnectionManager() = default;

  // Connects to a host, with TLS when it has to be secure. The time-out covers everything: finding the
  // address, connecting and the TLS handshake. When it has passed, or the token is cancelled, the task ends
  // as cancelled.
  virtual Engine::Task<Engine::Ptr<IConnection>> ConnectAsync(std::string hostname, uint16_t port,
                                                              std::optional<Orvex::TimeSpan> timeout,
                                                              std::optional<ConnectionIdleHandler> idle,
                                                              bool secure,
                                                              Engine::CancellationToken token = {}) = 0;
};

class ConnectionManager : public IConnectionManager {
 public:
  // Trusts the servers whose certificates these authorities (a PEM file) have signed; without a file, those
  // that the system trusts.
  ConnectionManager(Engine::Ptr<IDnsResolver> resolver, Engine::Ptr<SocketManager> socketManager,
                    const std::string& authoritiesFile = {});
  // Trusts what the configuration says.
  ConnectionManager(Engine::Ptr<IDnsResolver> resolver, Engine::Ptr<SocketManager> socketManager,
                    const Engine::Ptr<NetworkInformation>& information);

  Engine::Task<Engine::Ptr<IConnection>> ConnectAsync(std::string hostname, uint16_t port,
                                                      std::optional<Orvex::TimeSpan> timeout,
                                                      std::optional<ConnectionIdleHandler> idle, bool secure,
                                                      Engine::CancellationToken token = {}) override;

  // Of all its connections together.
  ConnectionMetrics& Metrics() const { return *_shared.Metrics; }

 private:
  struct Shared {
    Engine::Ptr<IDnsResolver> Resolver;
    Engine::Ptr<SocketManager> Sockets;
    Engine::Ptr<TlsContext> Tls;
    Engine::Ptr<ConnectionMetrics> Metrics;
  };
  static Engine::Task<Engine::Ptr<IConnection>> Open(Shared shared, std::string hostname, uint16_t port,
                                                     bool secure, Engine::CancellationToken token);
  static Engine::Task<Engine::Ptr<IConnection>> OpenInTime(Shared shared, std::string hostname, uint16_t port,
                                                           std::optional<Orvex::TimeSpan> timeout,
                                                           std::optional<ConnectionIdleHandler> idle,
                                                           bool secure, Engine::CancellationToken token);

  const Shared _shared;
};

}  // namespace OrvexNet
