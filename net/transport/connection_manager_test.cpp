/*
 * Tests connecting against real listeners on the loopback interface, and at the end the dates of
 * certificates and the DNS resolver. Tests that need a server start one with a handler that
 * decides what becomes of accepted connections, connect through the fixture's clients and block on
 * Result(). The setup counts of those clients then show at which stage an attempt failed, and the
 * fixture's resolver can be given an answer to steer the addresses.
 */
#include "net/transport/connection_manager.h"

#include <gtest/gtest.h>

#include "net/transport/socket.h"
#include "net/transport/transport_fixture.h"

namespace OrvexNet {
namespace {

using Engine::Ptr;
using Engine::Task;
using Orvex::TimeSpan;

class ConnectionManagerTest : public testing::Test {
 protected:
  // A server that does with its clients what the test says.
  uint16_t Serve(Listener::Accepted accepted, Ptr<TlsContext> tls = nullptr) {
    Server.emplace(Transport.Sockets, Port->Port(), std::move(tls), std::move(accepted));
    return Server->Port();
  }
  ConnectionMetrics::SetupCounts& Counts() { return Transport.Clients->Metrics().Setup; }

  TransportFixture Transport;
  const Ptr<Socket> Port = Socket::KeepPortOnLoopback();
  // Declared last and so destroyed first, before the port's socket and the fixture whose socket
  // manager it uses.
  std::optional<Listener> Server;
};

TEST_F(ConnectionManagerTest, RefusesServersThatCannotProveThemselves) {
  const auto ignore = [](const Ptr<IConnection>&) {};
  const uint16_t port = Serve(ignore, Transport.ServerFor({"game.example", "127.0.0.1"}));
  for (const char* host : {"game.example", "127.0.0.1"}) {
    EXPECT_TRUE(Transport.Clients->ConnectAsync(host, port, {}, {}, true).Result()) << host;
  }
  // A certificate for a name doesn't cover its subdomains, and one for an address covers no
  // neighbouring address.
  for (const char* host : {"other.example", "sub.game.example", "127.0.0.2"}) {
    EXPECT_THROW(Transport.Clients->ConnectAsync(host, port, {}, {}, true).Result(), TlsError) << host;
  }
  const auto strangers = Transport.ClientsThatTrust(CertificateAuthority());
  EXPECT_THROW(strangers->ConnectAsync("game.example", port, {}, {}, true).Result(), TlsError);
  // Made without an authorities file, this manager trusts what the system trusts, and the
  // fixture's authority isn't among that.
  const auto ordinary = Engine::New<ConnectionManager>(Transport.Resolver, Transport.Sockets);
  EXPECT_THROW(ordinary->ConnectAsync("game.example", port, {}, {}, true).Result(), TlsError);
  // Two hosts accepted and three refused make five requests and three failures. The other two
  // managers have metrics of their own, so their refusals don't show here.
  EXPECT_EQ(Counts().SslFailureCount, 3);
  EXPECT_EQ(Counts().RequestedCount, 5);
}

TEST_F(ConnectionManagerTest, OneTimeLimitCoversEveryStage) {
  // May come after the client has given up.
  const auto silent = std::make_shared<std::vector<Ptr<IConnection>>>();
  // This server speaks no TLS and keeps the connection without a word, so the client's handshake
  // waits until the 20 ms are over.
  const uint16_t port =
      Serve([silent](const Ptr<IConnection>& connection) { silent->push_back(connection); });
  const auto time = TimeSpan::FromMilliseconds(20);
  EXPECT_THROW(Transport.Clients->ConnectAsync("a.example", port, time, {}, true).Result(),
               Engine::Cancelled);
  // Without an answer from the resolver the attempt never gets as far as a socket, so here the
  // limit has to end the first stage.
  const Engine::TaskSource<std::vector<std::string>> never;
  Transport.Resolver->Answer = never.GetTask();
  EXPECT_THROW(Transport.Clients->ConnectAsync("a.example", port, time, {}, false).Result(),
               Engine::Cancelled);
  // One from the handshake and one from the resolution.
  EXPECT_EQ(Counts().TimeoutCount, 2);
}

TEST_F(ConnectionManagerTest, CancellingBreaksTheHandshakeOff) {
  const Engine::TaskSource<Ptr<IConnection>> accepted;
  const uint16_t port = Serve([&](const Ptr<IConnection>& connection) { accepted.SetResult(connection); });
  Engine::CancellationSource source;
  const auto connecting = Transport.Clients->ConnectAsync("a.example", port, {}, {}, true, source.Token());
  // Once the server has its end, the TCP connection stands, so the cancellation meets the
  // handshake and not the connecting.
  const Ptr<IConnection> peer = accepted.GetTask().Result();
  source.Cancel();
  EXPECT_THROW(connecting.Result(), Engine::Cancelled);
  EXPECT_EQ(Counts().CancellationCount, 1);
  // The client's first handshake bytes may have arrived, but they are far fewer than 100'000, and
  // a read without a minimum wants the whole buffer. It can end only with the connection.
  std::vector<uint8_t> all(100'000);
  EXPECT_THROW(peer->ReadAsync(all).Result(), SocketError) << "the server sees the end, too";
}

TEST_F(ConnectionManagerTest, FailsWhenTheServerIsGoneOrGoes) {
  const uint16_t port = Serve([](const Ptr<IConnection>& connection) {
    static_cast<void>(connection->CloseAsync(CloseType::Forced));
  });
  // The close may reach the client at different moments of the attempt, so no particular kind of
  // error is expected.
  EXPECT_THROW(Transport.Clients->ConnectAsync("a.example", port, {}, {}, true).Result(), Engine::Error);
  Server->Close();
  // EXPECT_THROW would check only the type; the code has to be read from the caught error.
  try {
    Transport.Clients->ConnectAsync("a.example", port, {}, {}, false).Result();
    FAIL();
  } catch (const SocketError& error) {
    EXPECT_EQ(error.Code, SocketErrorCode::ConnectionRefused);
  }
  // The same manager reaches the same port again, so a refusal leaves nothing behind that spoils
  // later attempts.
  const Listener again(Transport.Sockets, port, nullptr, [](const Ptr<IConnection>&) {});
  EXPECT_TRUE(Transport.Clients->ConnectAsync("a.example", port, {}, {}, false).Result());
}

TEST_F(ConnectionManagerTest, TriesTheNextAddressWhenOneRefuses) {
  const uint16_t port = Serve([](const Ptr<IConnection>&) {});
  using Addresses = std::vector<std::string>;
  Transport.Resolver->Answer = Task<Addresses>::Done(Addresses{"127.0.0.1", "::1"});
  EXPECT_TRUE(Transport.Clients->ConnectAsync("localhost", port, {}, {}, false).Result());
  EXPECT_EQ(Counts().SocketFailureCount, 1) << "of IPv6, which comes first";
  // The resolver succeeds here but names no address. That ends the attempt with another exception
  // than a socket failure, and still counts as a failed resolution.
  Transport.Resolver->Answer = Task<Addresses>::Done(Addresses{});
  EXPECT_THROW(Transport.Clients->ConnectAsync("localhost", port, {}, {}, false).Result(),
               Engine::InvalidOperation);
  EXPECT_EQ(Counts().ResolutionFailureCount, 1);
}

TEST_F(ConnectionManagerTest, RefusesWhatNamesNoServer) {
  // Nobody asks for the result: the exception has to come from the call, before there is a task.
  EXPECT_THROW(static_cast<void>(Transport.Clients->ConnectAsync("", 80, {}, {}, false)),
               Engine::ArgumentMissing);
  EXPECT_THROW(static_cast<void>(Transport.Clients->ConnectAsync("a.example", 0, {}, {}, false)),
               Engine::RangeError);
}

TEST_F(ConnectionManagerTest, ASilentClientKeepsNobodyWaiting) {
  const uint16_t port = Serve([](const Ptr<IConnection>&) {}, Transport.ServerFor({"a.example"}));
  // A plain connection to a TLS server never begins the handshake. It is held in a variable so
  // that it stays open while the second client connects, which must not have to wait for it.
  const auto silent = Transport.Clients->ConnectAsync("a.example", port, {}, {}, false).Result();
  EXPECT_TRUE(Transport.Clients->ConnectAsync("a.example", port, {}, {}, true).Result());
}

TEST_F(ConnectionManagerTest, ManySilentClientsGiveWayToWhoSpeaks) {
  constexpr int SILENT = 250;
  const uint16_t port = Serve([](const Ptr<IConnection>&) {}, Transport.ServerFor({"a.example"}));
  std::vector<Ptr<IConnection>> silent;
  for (int i = 0; i < SILENT; i++)
    silent.push_back(Transport.Clients->ConnectAsync("a.example", port, {}, {}, false).Result());
  EXPECT_TRUE(Transport.Clients->ConnectAsync("a.example", port, {}, {}, true).Result());
  std::vector<uint8_t> answer(1);
  // The first of the silent clients was dropped to make room. With a minimum of one byte the read
  // would otherwise wait, as the server sends it nothing.
  EXPECT_THROW(silent.front()->ReadAsync(answer, 1).Result(), SocketError) << "long before its time is up";
}

TEST(CertificateAuthorityTest, KnowsWhatHasRunOut) {
  constexpr const char* RUN_OUT = R"(-----BEGIN CERTIFICATE-----
MIIBFjCBvQIUMkFM3SMqjx9mQqiRtmVviZiFIRowCgYIKoZIzj0EAwIwDjEMMAoG
A1UEAwwDb2xkMB4XDTI2MTIyNTE5MjIwMFoXDTI2MTIyNDE5MjIwMFowDjEMMAoG
A1UEAwwDb2xkMFkwEwYHKoZIzj0CAQYIKoZIzj0DAQcDQgAE2t4vxU/+ELyJEI+D
rgMo1fxTb/aV1iICJTj82S7b/Mlci9r6qlaKb1j/iOzwIXc5TrEqNg9+Ye3RCL6t
RC7n1TAKBggqhkjOPQQDAgNIADBFAiEAidSS6INGRY3DPHlgJuoBxc0AKOJIQjJo
hVCznsSUf5oCID52iZd0RG141Usg5weLSO6DiQzriyXphzVSgaxTAmq4
-----END CERTIFICATE-----
)";
  EXPECT_FALSE(CertificateAuthority::IsOfToday(RUN_OUT));
  // Text that is no certificate gives false, not an exception.
  EXPECT_FALSE(CertificateAuthority::IsOfToday("damaged"));
  EXPECT_TRUE(CertificateAuthority::IsOfToday(CertificateAuthority().Certificate()));
}

TEST(DnsResolverTest, FindsAddressesByName) {
  EXPECT_THAT(DnsResolver().ResolveAsync("127.0.0.1").Result(), testing::ElementsAre("127.0.0.1"));
  // The system may list an IPv6 address for this name as well, so the test asks only that the IPv4
  // one is among the results.
  EXPECT_THAT(DnsResolver().ResolveAsync("localhost").Result(), testing::Contains("127.0.0.1"));
  EXPECT_THROW(DnsResolver().ResolveAsync("no such name").Result(), SocketError);
}

}  // namespace
}  // namespace OrvexNet
