// Clients against the backend, over real sockets: the client's own networking framework, and a peer that
// says whatever a test wants.
#include "backend/servers.h"

#include <gmock/gmock.h>
#include <poll.h>

#include "commands/session/ping.h"
#include "commands/session/total_spent.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"
#include "engine/web/test_server.h"
#include "net/auth/auth_services.h"
#include "net/auth/bootstrap.h"
#include "net/auth/legislation.h"
#include "net/auth/login_service.h"
#include "net/auth/visitor.h"
#include "net/protocol/frame.h"
#include "net/protocol/game_server.h"
#include "net/protocol/packet.h"
#include "net/protocol/protocol_services.h"
#include "net/protocol/request_hash.h"
#include "net/protocol/sfc_token.h"
#include "net/runtime/configuration.h"
#include "net/runtime/runtime_services.h"
#include "net/transport/transport_fixture.h"
#include "net/transport/transport_services.h"
#include "net/webservices/web_service_request.h"
#include "net/webservices/web_services.h"

namespace Backend {
namespace {

using Engine::New;
using Engine::Ptr;
using OrvexNet::GameServerMap;
using testing::HasSubstr;

constexpr const char* HASH_WORD = "fable";

struct Limits : Engine::Object {
  void Describe(Engine::Fields& fields) override { fields("collectionData", Commands); }
  std::vector<std::string> Commands;
};
// The one web service that every client asks.
struct LimitsCall : OrvexNet::WebServiceCall<OrvexNet::NoBody, Limits> {
  explicit LimitsCall(const OrvexNet::Route& route)
      : WebServiceCall(route, OrvexNet::HttpMethod::Get, "rateLimiterStateEntries") {}
};

Settings SettingsIn(const Engine::Folder& folder) {
  Settings settings{folder};
  settings.RequestHashWord = HASH_WORD;
  settings.RequestSigningWord = "quill";
  return settings;
}

// One run of the client, without the game on top. A second one over the same home is a restart.
class Client : public OrvexNet::IBootstrapListener {
 public:
  Client(const Engine::Folder& home, const Servers& backend, std::optional<uint16_t> gamePort = {},
         const std::string& authority = {}) {
    World.Set(std::make_shared<Engine::Directories>(Engine::Directories::Below("assets", home)));
    const auto overrides = New<OrvexNet::ConfigurationOverrides>();
    overrides->Values = {{"TrustedAuthoritiesFile", authority.empty() ? backend.AuthorityFile() : authority},
                         {"GameServerUrl", nullptr},
                         {"GameServerPort", nullptr},
                         {"RootUrl", backend.RootUrl()}};
    if (gamePort) overrides->Values["GameServerPort"] = int64_t(*gamePort);
    _services = OrvexNet::Initializer::Initialize(
        {OrvexNet::RuntimeServices(), OrvexNet::TransportServices(), OrvexNet::ProtocolServices(),
         OrvexNet::WebServices(), OrvexNet::AuthServices()},
        New<Orvex::DelegatingServiceProviderOf<OrvexNet::ConfigurationOverrides>>(nullptr, overrides));
  }
  ~Client() override { _services->Dispose(); }

  template <class T>
  Ptr<T> Get() const {
    return _services->GetService<T>();
  }
  bool RunUntil(const std::function<bool()>& isOver) {
    for (int i = 0; i < 10'000 && !isOver(); i++) {
      World.Step(0.001f);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return isOver();
  }
  // "in", or why not.
  std::string LogIn() {
    OrvexNet::Bootstrap::Args args;
    args.Listener = Ptr<OrvexNet::IBootstrapListener>(
        std::shared_ptr<OrvexNet::IBootstrapListener>(std::shared_ptr<void>(), this));
    const auto bootstrap = Get<OrvexNet::Bootstrap>();
    const auto run = World.Routines.Start(OrvexNet::Bootstrap::Run(bootstrap, args));
    if (!RunUntil([&run] { return !run.IsRunning(); }))
      return "still in " + std::string(bootstrap->CurrentProcess());
    return bootstrap->Continue() ? "in" : Engine::Describe(bootstrap->Error());
  }
  bool IsConnected() const { return Get<OrvexNet::IGameServer>()->IsConnected(); }

  // The response, or none.
  template <class Request>
  Ptr<typename Request::ResponseType> Send(const Ptr<Request>& request) {
    const auto answer = Get<OrvexNet::IGameServer>()->SendAsync(request);
    RunUntil([&answer] { return answer.IsDone(); });
    return request->Continue() ? request->Response : nullptr;
  }
  // The account that the server takes this client for; 0 when it doesn't answer.
  int64_t Ping() {
    const auto answer = Send(New<Zal::Ping_Request>());
    return answer ? answer->AccountId : 0;
  }

  Engine::World World;

 private:
  void OnLoginMethodRequired(const OrvexNet::LoginMethodRequiredArgs& args) override {
    args.SetLoginService(*Get<OrvexNet::Visitor>());
  }
  void OnCoppaGate(int32_t) override {
    Get<OrvexNet::Coppa>()->SetState(OrvexNet::LegislationState::Overage);
  }
  void OnGdprGate(int32_t) override { Get<OrvexNet::Gdpr>()->SetState(OrvexNet::LegislationState::Overage); }
  void OnTermsOfServiceGate(OrvexNet::TermsOfServiceResult) override {
    Get<OrvexNet::TermsOfService>()->Agree();
  }
  void OnCoppaServerReset(OrvexNet::LegislationState) override {}
  void OnGdprServerReset(OrvexNet::LegislationState) override {}

  Ptr<OrvexNet::Framework> _services;
};

TEST(ServersTest, APlayerStaysHimselfAcrossRestartsOfClientAndServer) {
  const Engine::TemporaryFolder home, folder;
  std::optional<Servers> backend(SettingsIn(folder));
  Settings again = SettingsIn(folder);
  again.GamePort = backend->GamePort();
  int64_t account = 0;
  {
    Client client(home, *backend);
    ASSERT_EQ(client.LogIn(), "in");
    account = client.Ping();
    EXPECT_GT(account, 0);
    backend.reset();
    ASSERT_TRUE(client.RunUntil([&client] { return !client.IsConnected(); }));
    backend.emplace(again);
    ASSERT_TRUE(client.RunUntil([&client] { return client.IsConnected(); })) << "comes back by itself";
    EXPECT_EQ(client.Ping(), account);
  }
  Client client(home, *backend);
  ASSERT_EQ(client.LogIn(), "in");
  EXPECT_EQ(client.Ping(), account);
}

TEST(ServersTest, WebServicesAnswerThePlayerWhoIsLoggedIn) {
  const Engine::TemporaryFolder home, folder;
  const Servers backend(SettingsIn(folder));
  Client client(home, backend);
  ASSERT_EQ(client.LogIn(), "in");
  const auto ask = [&client](const OrvexNet::Route& route) {
    const auto call = New<LimitsCall>(route);
    const auto sent = call->Send();
    client.RunUntil([&sent] { return sent.IsDone(); });
    return call->Continue();
  };
  EXPECT_TRUE(ask(OrvexNet::Routes::OutsideServices));
  EXPECT_TRUE(ask(OrvexNet::Routes::Status));
  client.Get<OrvexNet::SfcToken>()->Set("stolen");
  EXPECT_FALSE(ask(OrvexNet::Routes::OutsideServices));
}

// Passes bytes on between a client and the game server, and cuts the line once, after so many pieces.
class Relay {
 public:
  Relay(uint16_t port, int piecesUntilCut)
      : _pieces(piecesUntilCut), _server([this, port](int client) { Pass(client, port); }) {}
  uint16_t Port() const { return std::stoi(_server.Address().substr(_server.Address().find(':') + 1)); }
  bool HasCut() const { return _pieces <= 0; }

 private:
  void Pass(int client, uint16_t port) {
    const int server = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    if (::connect(server, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0)
      Exchange(client, server);
    ::close(server);
  }
  void Exchange(int client, int server) {
    const int ends[] = {client, server};
    while (true) {
      pollfd waiting[] = {{client, POLLIN, 0}, {server, POLLIN, 0}};
      ::poll(waiting, 2, -1);
      for (int from = 0; from < 2; from++) {
        if (!waiting[from].revents) continue;
        char bytes[16384];
        const ssize_t count = ::recv(ends[from], bytes, sizeof bytes, 0);
        if (count <= 0 || --_pieces == 0) return;
        Engine::TestServer::Send(ends[1 - from], {bytes, size_t(count)});
      }
    }
  }

  std::atomic<int> _pieces;
  Engine::TestServer _server;
};

TEST(ServersTest, ALineThatIsCutAnywhereCostsNoAccount) {
  const Engine::TemporaryFolder folder;
  Servers backend(SettingsIn(folder));
  bool wasCut = true;
  for (int pieces = 1; wasCut; pieces++) {
    SCOPED_TRACE(pieces);
    Relay relay(backend.GamePort(), pieces);
    const Engine::TemporaryFolder home;
    Client client(home, backend, relay.Port());
    if (client.LogIn() != "in") {
      ASSERT_EQ(client.LogIn(), "in");
    }
    wasCut = relay.HasCut();
    EXPECT_GT(client.Ping(), 0);
    EXPECT_EQ(folder.List("accounts").size(), size_t(pieces)) << "each client has one account";
  }
}

TEST(ServersTest, ClientsRefuseAServerThatTheyDontTrust) {
  const Engine::TemporaryFolder home, folder;
  Servers backend(SettingsIn(folder));
  OrvexNet::TransportFixture others;
  {
    const Engine::TemporaryFolder elsewhere;
    const Servers other(SettingsIn(elsewhere));
    Client client(home, backend, {}, other.AuthorityFile());
    EXPECT_THAT(client.LogIn(), HasSubstr("ertificate"));
  }
  const auto clients =
      New<OrvexNet::ConnectionManager>(others.Resolver, others.Sockets, backend.AuthorityFile());
  const auto connecting = clients->ConnectAsync("elsewhere.example", backend.GamePort(), {}, {}, true);
  EXPECT_THROW(connecting.Result(), OrvexNet::TlsError) << "it is the server of another host";
}

// Speaks the protocol by hand.
class Peer {
 public:
  explicit Peer(const Servers& backend) {
    const auto clients =
        New<OrvexNet::ConnectionManager>(_transport.Resolver, _transport.Sockets, backend.AuthorityFile());
    _connection = clients->ConnectAsync("localhost", backend.GamePort(), {}, {}, true).Result();
    Write({{"a", int16_t(0)}, {"c", uint8_t(0)}, {"p", New<GameServerMap>()}});
    Read();
  }

  void Write(const GameServerMap& packet) {
    const std::vector<uint8_t> frame = OrvexNet::EncodeFrame(packet);
    _connection->WriteAsync(frame).Result();
  }
  OrvexNet::ReceivedCommand Read() {
    std::vector<uint8_t> buffer(65536);
    while (true) {
      if (const auto body = _frames.Next()) return OrvexNet::ReadCommand(*body);
      _frames.Add(std::span(buffer).first(_connection->ReadAsync(buffer, 1).Result()));
    }
  }
  // The answer; what is pushed before it is passed over.
  GameServerMap Ask(const std::string& command, GameServerMap fields) {
    if (!fields.Contains("s")) fields["s"] = ++_sequence;
    if (!fields.Contains("h")) fields["h"] = OrvexNet::GenerateHash(fields, command, Salt, HASH_WORD);
    Write(OrvexNet::MakePacket(command, New<GameServerMap>(fields)));
    while (true) {
      const OrvexNet::ReceivedCommand answer = Read();
      if (answer.Name == command) return *answer.Fields;
    }
  }
  GameServerMap LogIn(const std::string& name, const std::string& secret) {
    const GameServerMap answer = Ask("c.lv", {{"vn", name}, {"vs", secret}, {"du", "device"}});
    answer.Read("sa", Salt);
    return answer;
  }
  bool IsRefused(const std::string& command, GameServerMap fields) {
    return !Ask(command, std::move(fields)).Get<bool>("ok");
  }

  std::string Salt;

 private:
  OrvexNet::TransportFixture _transport;
  Ptr<OrvexNet::IConnection> _connection;
  OrvexNet::FrameDecoder _frames{1 << 24};
  int64_t _sequence = 0;
};

class PeerTest : public testing::Test {
 protected:
  const Engine::TemporaryFolder Folder;
  const Servers Server{SettingsIn(Folder)};
  Peer Client{Server};
};

TEST_F(PeerTest, WhatIsNotInOrderIsRefused) {
  EXPECT_TRUE(Client.IsRefused("j.cpg", {})) << "nobody is logged in";
  ASSERT_EQ(Client.LogIn("ann", "key").Get<std::string>("r"), "S");
  EXPECT_FALSE(Client.IsRefused("j.cpg", {{"s", 50}}));
  EXPECT_TRUE(Client.IsRefused("j.cpg", {{"s", 50}})) << "the same sequence id again";
  EXPECT_TRUE(Client.IsRefused("j.nonsense", {}));
  EXPECT_TRUE(Client.IsRefused("j.cpg", {{"h", "00000000000000000000000000000000"}}));
  Client.Salt = "another session's";
  EXPECT_TRUE(Client.IsRefused("j.cpg", {}));
}

TEST_F(PeerTest, AnAccountOpensToItsSecretAlone) {
  const int64_t account = Client.LogIn("ann", "key").Get<int64_t>("a");
  EXPECT_EQ(Peer(Server).LogIn("ann", "guess").Get<std::string>("r"), "C");
  EXPECT_EQ(Peer(Server).LogIn("ann", "key").Get<int64_t>("a"), account);
  EXPECT_EQ(Client.Read().Name, "c.gtk");
  EXPECT_EQ(Client.Read().Name, "c.ab") << "the player plays on another device";
}

TEST_F(PeerTest, ACriticalCommandIsAppliedOnce) {
  Client.LogIn("ann", "key");
  const GameServerMap first{{"kts", 5}, {"tspent", 10}}, second{{"kts", 5}, {"tspent", 20}};
  EXPECT_EQ(Client.Ask("j.cstsp", first).Get<std::string>("r"), "o");
  EXPECT_EQ(Client.Ask("j.cstsp", second).Get<std::string>("r"), "o") << "another one of the same moment";
  GameServerMap repeated = first;
  repeated["re"] = "C";
  EXPECT_EQ(Client.Ask("j.cstsp", repeated).Get<std::string>("r"), "o");
  EXPECT_EQ(Peer(Server).LogIn("ann", "key").Get<int64_t>("ts"), 20);
}

}  // namespace
}  // namespace Backend
