// The whole session as the framework wires it: login, token, requests, and coming back after a loss.
#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "engine/fields/fields.h"
#include "engine/scene/world.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/game_server_facade.h"
#include "net/protocol/protocol_services.h"
#include "net/protocol/session_fixture.h"
#include "net/protocol/sfc_endpoint.h"
#include "net/runtime/preferences.h"
#include "net/runtime/runtime_services.h"
#include "net/transport/transport_services.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Orvex::TimeSpan;

class VisitorRequest : public BaseLoginRequestFor<BaseLoginResponse> {};
struct PokeResponse : SfcResponse {};
struct PokeRequest : SfcRequestFor<PokeResponse> {};
const SfcCommand<VisitorRequest> VISITOR("test.visitor");
const SfcCommand<PokeRequest> POKE("test.poke", {.Critical = CriticalLevel::High});
struct HugRequest : SfcRequestFor<PokeResponse> {};
const SfcCommand<HugRequest> HUG("test.hug");
// The server can't stand it.
struct TickleRequest : SfcRequestFor<PokeResponse> {};
const SfcCommand<TickleRequest> TICKLE("test.tickle", {.Critical = CriticalLevel::High});

struct Reconnection : ISfcConnectionService {
  Engine::Task<> ConnectAsync() override { return Connect(); }
  std::function<Engine::Task<>()> Connect;
};

class GameServerTest : public SessionFixture {
 public:
  GameServerTest() {
    Behavior->SfcErrorHandling = SfcErrorHandlingBehavior::RecoverAndReconnect;
    Server.SetAnswer([this](TestServer& server, const ReceivedCommand& command) {
      if (command.Name != "test.visitor")
        return server.Respond(command, {{"t", 5'000}, {"l", SessionList()}});
      server.Respond(command, LoginAnswer, LoginAnswer.Get<std::string>("r") == "S");
      server.Push("c.gtk", {{"tk", "TOKEN"}, {"s", 1}});
    });
    Game->Disconnected.Add([this](std::exception_ptr reason) { Losses.push_back(reason); });
    Service->Connect = [this] {
      Reconnections++;
      return Game->ConnectAsync(New<VisitorRequest>(), "localhost", Server.Port(), false);
    };
  }
  ~GameServerTest() override {
    Token->Dispose();
    Game->Dispose();
    Client.reset();
  }

  Engine::Task<> Login(const Ptr<SfcRequest>& login = New<VisitorRequest>()) {
    const auto connected = Game->ConnectAsync(login, "localhost", Server.Port(), false);
    EXPECT_TRUE(RunUntilDone(connected));
    return connected;
  }

  GameServerMap LoginAnswer = {{"r", "S"},     {"na", true}, {"t", 1},  {"ll", 1}, {"a", 7},
                               {"sa", "SALT"}, {"c", "C"},   {"oo", 1}, {"pl", 1}, {"ts", 0},
                               {"ld", "D"},    {"ns", 1},    {"si", 1}};
  const Ptr<Reconnection> Service = New<Reconnection>();
  const Ptr<Connectivity> Backends = New<Connectivity>();
  const Ptr<SfcToken> SessionToken = New<SfcToken>(Client->Time);
  const Ptr<Preferences> Stored = New<Preferences>(
      New<DirectoryManager>(Engine::Directories::Below(Folder.Path(), Folder)), "Preferences.json", nullptr);
  const Ptr<SfcTokenController> Token = New<SfcTokenController>(Behavior, Stored, Client->Connectivity,
                                                                Client->Decorator, Sockets, SessionToken);
  const Ptr<GameServer> Game = New<GameServer>(
      Behavior, Backends, Client->Connectivity, Client->Controller,
      New<SessionOpener>(Client->Account,
                         New<NetworkTimeManager>(Client->Time, Client->Connectivity, Client->Requests),
                         Client->Session, Client->Decorator, Client->Requests),
      Client->Critical, Client->Decorator, Client->Requests, Sockets, Service);
  std::vector<std::exception_ptr> Losses;
  int Reconnections = 0;
};

TEST_F(GameServerTest, ALoginOpensTheSessionAndBringsItsToken) {
  ASSERT_TRUE(Login().IsSuccessful());
  EXPECT_TRUE(Game->IsConnected());
  EXPECT_EQ(Client->Session->CustomerId(), "C");
  EXPECT_EQ(Backends->Sorvel1(), ConnectivityState::Connected);
  const auto token = Token->WaitForTokenAsync();
  ASSERT_TRUE(RunUntilDone(token));
  EXPECT_TRUE(token.Result().TokenUpdated);
  EXPECT_TRUE(SessionToken->IsValid());
  EXPECT_EQ(Stored->Get<std::string>("TokenHash"), "TOKEN");
  Server.Push("c.gtk");  // without a token

  const auto request = New<PokeRequest>();
  Ptr<SfcResponse> response;
  Game->Send(request, [&response](const Ptr<SfcResponse>& answer) { response = answer; });
  EXPECT_THROW((void)Game->SendAsync(request, {}), Engine::InvalidOperation) << "it is still running";
  EXPECT_EQ(Folder.List().size(), 2u) << "the request and the preferences";
  ASSERT_TRUE(RunUntil([&response] { return response != nullptr; }));
  EXPECT_EQ(Folder.List().size(), 1u);
  EXPECT_EQ(SessionToken->Token(), "TOKEN");
}

TEST_F(GameServerTest, OnlyASuccessfulLoginOpensASession) {
  const struct {
    const char *Key, *Value, *Error;
  } CASES[] = {{"sa", "", "Response missing Salt"},
               {"r", "V", "Game version is invalid"},
               {"r", "C", "The user credentials are invalid."},
               {"r", "B", "The user is banned."},
               {"r", "M", "Account merged"}};
  const GameServerMap success = LoginAnswer;
  for (const auto& [key, value, error] : CASES) {
    LoginAnswer = success;
    LoginAnswer[key] = value;
    const auto login = New<VisitorRequest>();
    const auto connected = Login(login);
    EXPECT_EQ(Engine::Describe(connected.Failure()), error);
    EXPECT_THAT(login->ErrorString(), testing::StartsWith("Connection task failed."));
    EXPECT_EQ(Client->Connectivity->State(), SfcConnectivityState::Disconnected);
  }
  EXPECT_EQ(Losses.size(), std::size(CASES));
  EXPECT_EQ(Reconnections, 0);
}

TEST_F(GameServerTest, ALostSessionComesBackWithGrowingPauses) {
  int returns = 0;
  Game->Returned.Add([&returns] { returns++; });
  ASSERT_TRUE(Login().IsSuccessful());
  Server.Kill();
  ASSERT_TRUE(RunUntil([this] { return Reconnections == 1 && Game->IsConnected(); }));
  ASSERT_TRUE(RunUntilDone(Game->SendAsync(New<PokeRequest>(), {}))) << "something gets done";
  Server.Write({0x88, 0x80, 0, 0, 0});  // nothing that can be read
  ASSERT_TRUE(RunUntil([this] { return Reconnections == 2 && Game->IsConnected(); }));
  EXPECT_TRUE(RunUntil([&returns] { return returns == 2; }))
      << "each return is told, and not the first login";
  EXPECT_TRUE(Losses.empty());

  Server.AnswersHandshake = false;
  Behavior->SfcTimeout = TimeSpan::FromMilliseconds(1);
  Server.Kill();
  const auto begin = std::chrono::steady_clock::now();
  ASSERT_TRUE(RunUntil([this] { return Reconnections == 4; }));
  EXPECT_GE(std::chrono::steady_clock::now() - begin, std::chrono::milliseconds(500));
}

// A server that dies of one command, each time.
class BadCommandTest : public GameServerTest {
 public:
  BadCommandTest() {
    Behavior->SfcNbRetries = 2;
    Server.SetAnswer([this](TestServer& server, const ReceivedCommand& command) {
      if (command.Name == "test.visitor") return server.Respond(command, LoginAnswer);
      if (command.Name == "test.tickle") return server.Kill();
      if (command.Name == "test.hug") Hugs++;
      // Everything is on its way when the first connection ends.
      if (server.Connections > 1 || !command.Name.starts_with("test."))
        server.Respond(command, {{"t", 5'000}, {"l", SessionList()}});
    });
  }
  void KeepRequests() {
    Behavior->SfcDisconnection = SfcDisconnectionBehavior::DoNothing;
    Behavior->SfcConnection = SfcConnectionBehavior::RetryAllPending;
    Behavior->SfcOfflineQueueing = SfcOfflineQueueingBehavior::Allowed;
  }

  std::atomic<int> Hugs = 0;
};

TEST_F(BadCommandTest, OnlyItsOwnRequestFails) {
  KeepRequests();
  ASSERT_TRUE(Login().IsSuccessful());
  const auto poked = Game->SendAsync(New<PokeRequest>(), {}),
             tickled = Game->SendAsync(New<TickleRequest>(), {}),
             hugged = Game->SendAsync(New<HugRequest>(), {});
  ASSERT_TRUE(RunUntilDone(poked) && RunUntilDone(tickled) && RunUntilDone(hugged));
  EXPECT_TRUE(poked.IsSuccessful() && tickled.IsFailed() && hugged.IsSuccessful());
  EXPECT_EQ(Server.Connections, 4) << "three for the bad one, and one that lasts";
  EXPECT_LE(Hugs, 2) << "it doesn't go down with the bad one again and again";
  EXPECT_TRUE(Folder.List().empty());
}

TEST_F(BadCommandTest, ASavedOneDoesntLockThePlayerOut) {
  for (const bool keepsRequests : {false, true}) {
    if (keepsRequests) KeepRequests();
    for (const Ptr<SfcRequest>& request :
         {Ptr<SfcRequest>(New<TickleRequest>()), Ptr<SfcRequest>(New<PokeRequest>())}) {
      Client->Critical->Save(request);
      // Only its file is left, as after a restart.
      request->SetCancelled();
    }
    ASSERT_TRUE(Login().IsSuccessful());
    EXPECT_TRUE(RunUntil([this] { return Folder.List().empty() && Game->IsConnected(); }));
    Game->Disconnect(nullptr);
  }
}

TEST_F(GameServerTest, AReconnectionThatFailsBeforeItConnectsIsTriedAgain) {
  ASSERT_TRUE(Login().IsSuccessful());
  const auto connect = Service->Connect;
  Service->Connect = [this, connect]() -> Engine::Task<> {
    if (Reconnections > 0) return connect();
    Reconnections++;
    throw Engine::InvalidOperation("The login can't be built.");
  };
  Server.Kill();
  ASSERT_TRUE(RunUntil([this] { return Reconnections == 2 && Game->IsConnected(); }));
  EXPECT_TRUE(Losses.empty());
}

TEST_F(GameServerTest, AnEndThatWasMeantIsFinal) {
  ASSERT_TRUE(Login().IsSuccessful());
  Server.Push("c.ab");
  ASSERT_TRUE(RunUntil([this] { return !Losses.empty(); }));
  EXPECT_EQ(Engine::Describe(Losses[0]), "Another device has logged onto the same account.");
  EXPECT_EQ(Backends->Sorvel1(), ConnectivityState::Disconnected);
  for (const std::exception_ptr& reason :
       {std::exception_ptr(), std::make_exception_ptr(DisconnectionManualAccountSwitchException())}) {
    ASSERT_TRUE(Login().IsSuccessful());
    Game->Disconnect(reason);
  }
  EXPECT_EQ(Losses.size(), 3u);
  EXPECT_EQ(Reconnections, 0);

  // Also while a lost session is about to come back.
  ASSERT_TRUE(Login().IsSuccessful());
  Service->Connect = [this] {
    Reconnections++;
    return Engine::Task<>::Failed(std::make_exception_ptr(Engine::Cancelled()));
  };
  Client->Connectivity->ConnectivityChanged.Add([this](const SfcConnectivityStateArgs& args) {
    if (args.State != SfcConnectivityState::Disconnected) return;
    Game->Disconnect(std::make_exception_ptr(DisconnectionShutdownException()));
  });
  Server.Kill();
  ASSERT_TRUE(RunUntil([this] { return Losses.size() == 4; }));
  int frames = 0;
  RunUntil([&frames] { return ++frames > 20; });
  EXPECT_EQ(Reconnections, 0);
}

TEST_F(GameServerTest, AnotherServerIsEnteredWithTheToken) {
  std::string result = "S";
  Server.SetAnswer([&result](TestServer& server, const ReceivedCommand& command) {
    const bool knowsToken = command.Name != "c.lz" || command.Fields->Get<std::string>("t") == "TOKEN";
    server.Respond(command, {{"r", knowsToken ? result : "I"}, {"sa", "SALT"}, {"l", SessionList()}});
  });
  SessionToken->Set("TOKEN");
  const SfcEndpointServices services(Client->Account, nullptr, Clients, nullptr, nullptr, Behavior,
                                     Client->Time, Client->Counter, Sockets);
  const auto endpoint = New<SfcEndpoint>(services);
  EachTurn = [&endpoint] { endpoint->Tick({}); };
  const auto connect = [&] {
    return endpoint->ConnectAsync(AddressInformation{"localhost", Server.Port(), false}, [this, endpoint] {
      return LoginWithToken(Client->Account, endpoint, SessionToken);
    });
  };
  EXPECT_THROW((void)endpoint->ConnectAsync({}, [] { return Engine::Task<>::Done(); }),
               Engine::ArgumentMissing);
  ASSERT_TRUE(RunUntilDone(connect()));
  EXPECT_EQ(endpoint->State(), SfcConnectivityState::Connected);
  ASSERT_TRUE(RunUntilDone(endpoint->Requests().SendAsync(New<PokeRequest>())));
  endpoint->Disconnect();
  result = "E";
  const auto refused = connect();
  ASSERT_TRUE(RunUntilDone(refused));
  EXPECT_THAT(Engine::Describe(refused.Failure()),
              testing::EndsWith("Login with token failed: ExpiredToken"));
  EachTurn = nullptr;
}

TEST(ProtocolServicesTest, TheFrameworkWiresThem) {
  Engine::World world;
  const Ptr<Framework> framework =
      Initializer::Initialize({RuntimeServices(), TransportServices(), ProtocolServices()});
  EXPECT_FALSE(framework->GetService<IGameServer>()->IsConnected());
  EXPECT_EQ(framework->GetService<NetworkBehaviorInformation>()->Protocol.RequestHashWord.size(), 5u);
  // Configuration_….json says nothing of web sockets.
  EXPECT_EQ(framework->GetService<NetworkBehaviorInformation>()->WsKeepAliveTimeout,
            TimeSpan::FromSeconds(30));
  world.Step();
}

TEST(SfcTokenTest, LastsTenMinutes) {
  const auto time = New<NetworkTimeProvider>();
  SfcToken token(time);
  EXPECT_FALSE(token.IsValid());
  token.Set("A");
  EXPECT_TRUE(token.IsValid()) << "while nobody knows the time";
  time->GetNetworkTime(Backend::Sorvel1).Update(Orvex::DateTime::FromUnixMilliseconds(Orvex::MS_PER_HOUR));
  EXPECT_FALSE(token.IsValid());
  token.Set("A");
  EXPECT_TRUE(token.IsValid());
  time->GetNetworkTime(Backend::Sorvel1)
      .Update(Orvex::DateTime::FromUnixMilliseconds(10 * Orvex::MS_PER_HOUR));
  EXPECT_TRUE(token.IsValid()) << "the server's clock was put right, and the time was that of before";
  Orvex::MonotonicTime::LetPass(TimeSpan::FromSeconds(601));
  EXPECT_FALSE(token.IsValid());
}

}  // namespace
}  // namespace OrvexNet
