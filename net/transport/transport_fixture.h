// For tests: a transport of their own, with clients that trust one authority, and servers on this machine.
#pragma once

#include "base/support/monotonic_time.h"
#include "engine/files/temporary_folder.h"
#include "net/transport/certificate_authority.h"
#include "net/transport/connection_manager.h"
#include "net/transport/dns_resolver.h"
#include "net/transport/listener.h"
#include "net/transport/socket_scheduler.h"
#include "net/transport/tls.h"

namespace OrvexNet {

// Finds every host at the same addresses.
class TestResolver : public IDnsResolver {
 public:
  Engine::Task<std::vector<std::string>> ResolveAsync(std::string) override { return Answer; }
  Engine::Task<std::vector<std::string>> Answer =
      Engine::Task<std::vector<std::string>>::Done(std::vector<std::string>{"127.0.0.1"});
};

class TransportFixture {
 public:
  TransportFixture() { Clients = ClientsThatTrust(Authority); }
  ~TransportFixture() { Sockets->Dispose(); }

  Engine::Ptr<ConnectionManager> ClientsThatTrust(const CertificateAuthority& authority) {
    return Engine::New<ConnectionManager>(Resolver, Sockets, Write("authority.pem", authority.Certificate()));
  }
  Engine::Ptr<TlsContext> ServerFor(const std::vector<std::string>& hosts) {
    const auto identity = Authority.Issue(hosts);
    return TlsContext::ForServers(Write("server.pem", identity.Certificate),
                                  Write("server.key", identity.Key));
  }

  // Lets time pass in which nothing happens. What was asked of the socket thread before has begun by then,
  // and what is due at the end happens.
  void LetPass(Orvex::TimeSpan time) {
    // The first delay may end in the turn that was under way.
    for (int i = 0; i < 2; i++) Sockets->Delay({}).Result();
    Orvex::MonotonicTime::LetPass(time);
    Sockets->Delay({}).Result();
  }

  const Engine::Ptr<SocketScheduler> Scheduler = Engine::New<SocketScheduler>();
  const Engine::Ptr<SocketManager> Sockets = Engine::New<SocketManager>(Scheduler);
  const Engine::Ptr<TestResolver> Resolver = Engine::New<TestResolver>();
  const CertificateAuthority Authority;
  Engine::Ptr<ConnectionManager> Clients;

 private:
  std::string Write(const std::string& name, const std::string& text) {
    _folder.Write(name, text);
    return _folder.PathOf(name);
  }

  Engine::TemporaryFolder _folder;
};

}  // namespace OrvexNet
