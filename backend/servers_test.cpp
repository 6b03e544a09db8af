// Clients against the backend, over real sockets: the client's own networking framework, and a peer that
// says whatever a test wants.
#include "backend/servers.h"

#include <filesystem>
#include <gmock/gmock.h>

#include "backend/test_client.h"
#include "commands/session/total_spent.h"
#include "engine/files/folder_lock.h"
#include "net/protocol/frame.h"
#include "net/protocol/packet.h"
#include "net/protocol/request_hash.h"
#include "net/protocol/sfc_token.h"
#include "net/transport/socket.h"
#include "net/transport/transport_fixture.h"
#include "net/webservices/web_service_request.h"

namespace Backend {
namespace {

using Engine::New;
using Engine::Ptr;
using OrvexNet::GameServerMap;
using testing::HasSubstr;

// Tests running servers on temporary folders from two sides. TestClient logs in as a real client
// does and shows that identity, web services and certificate checks hold. Peer writes frames by
// itself, so a test can repeat a sequence id, spoil the hash or stop reading. The servers take
// their settings from SettingsIn, and Peer hashes with the same HASH_WORD, so a refused hash comes
// from what the test changed. A Peer has to log in before most commands, because LogIn also
// fetches the salt that Ask hashes with.
constexpr const char* HASH_WORD = "fable";

struct Limits : Engine::Object {
  void Describe(Engine::Fields& fields) override { fields("collectionData", Commands); }
  std::vector<std::string> Commands;
};
// A web service that every client asks.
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

TEST(ServersTest, APlayerStaysHimselfAcrossRestartsOfClientAndServer) {
  const Engine::TemporaryFolder home, folder;
  // The port is kept for the whole test, so the second server can be found where the first one
  // was.
  const auto port = OrvexNet::Socket::KeepPortOnLoopback();
  Settings settings = SettingsIn(folder);
  settings.GamePort = port->Port();
  std::optional<Servers> backend(settings);
  int64_t account = 0;
  {
    TestClient client(home, *backend);
    ASSERT_EQ(client.LogIn(), "in");
    account = client.Ping();
    EXPECT_GT(account, 0);
    backend.reset();
    // The client has to notice the loss first; otherwise the wait for its return could be met by
    // the old connection.
    ASSERT_TRUE(client.RunUntil([&client] { return !client.IsConnected(); }));
    backend.emplace(settings);
    ASSERT_TRUE(client.RunUntil([&client] { return client.IsConnected(); })) << "comes back by itself";
    EXPECT_EQ(client.Ping(), account);
  }
  // The first client ended with its scope. The home folder is all that this one shares with it, so
  // the account has to be found again from there.
  TestClient client(home, *backend);
  ASSERT_EQ(client.LogIn(), "in");
  EXPECT_EQ(client.Ping(), account);
}

TEST(ServersTest, AFolderHasOneServerAtATime) {
  const Engine::TemporaryFolder folder;
  std::optional<Servers> first(SettingsIn(folder));
  EXPECT_THROW(Servers(SettingsIn(folder)), Engine::FolderInUse);
  first.reset();
  // This server is a temporary and gives the folder back at the end of the statement.
  EXPECT_NO_THROW(Servers(SettingsIn(folder)));
  // The state file is open to its owner alone: mode 0600 masked with 0077 leaves 0, while 0640
  // would leave 0040 and fail.
  const auto mode = std::filesystem::status(folder.PathOf("state.db")).permissions();
  EXPECT_EQ(mode & (std::filesystem::perms::group_all | std::filesystem::perms::others_all),
            std::filesystem::perms::none);
}

TEST(ServersTest, WebServicesAnswerThePlayerWhoIsLoggedIn) {
  const Engine::TemporaryFolder home, folder;
  const Servers backend(SettingsIn(folder));
  TestClient client(home, backend);
  ASSERT_EQ(client.LogIn(), "in");
  // Sending finishes only while the client runs, so the wait drives the client, and only then does
  // Continue tell whether the call succeeded.
  const auto ask = [&client](const OrvexNet::Route& route) {
    const auto call = New<LimitsCall>(route);
    const auto sent = call->Send();
    client.RunUntil([&sent] { return sent.IsDone(); });
    return call->Continue();
  };
  EXPECT_TRUE(ask(OrvexNet::Routes::OutsideServices));
  EXPECT_TRUE(ask(OrvexNet::Routes::Status));
  // The route is one that was answered just before, so the changed token alone can make it fail.
  client.Get<OrvexNet::SfcToken>()->Set("stolen");
  EXPECT_FALSE(ask(OrvexNet::Routes::OutsideServices));
}

TEST(ServersTest, ClientsRefuseAServerThatTheyDontTrust) {
  const Engine::TemporaryFolder home, folder;
  Servers backend(SettingsIn(folder));
  OrvexNet::TransportFixture others;
  {
    const Engine::TemporaryFolder elsewhere;
    const Servers other(SettingsIn(elsewhere));
    // The client is given the address of one server and the authority of another, whose folder is
    // its own.
    TestClient client(home, {backend.RootUrl(), other.AuthorityFile()});
    // Leaving out the first letter lets the message begin with a capital or not.
    EXPECT_THAT(client.LogIn(), HasSubstr("ertificate"));
  }
  const auto clients =
      New<OrvexNet::ConnectionManager>(others.Resolver, others.Sockets, backend.AuthorityFile());
  const auto connecting = clients->ConnectAsync("elsewhere.example", backend.GamePort(), {}, {}, true);
  // Here the authority is the right one and only the host name differs, so it is the name check
  // that throws.
  EXPECT_THROW(connecting.Result(), OrvexNet::TlsError) << "it is the server of another host";
}

// Speaks the protocol by hand.
class Peer {
 public:
  // Connects, sends the opening packet and reads its answer away, so that a test's first Read gets
  // what comes after it.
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
  // A read from the socket may bring part of a frame or several at once. The decoder keeps what is
  // left over, so it is emptied before the socket is read again.
  OrvexNet::ReceivedCommand Read() {
    std::vector<uint8_t> buffer(65536);
    while (true) {
      if (const auto body = _frames.Next()) return OrvexNet::ReadCommand(*body);
      _frames.Add(std::span(buffer).first(_connection->ReadAsync(buffer, 1).Result()));
    }
  }
  // The answer; what is pushed before it is passed over.
  GameServerMap Ask(const std::string& command, GameServerMap fields) {
    // Fields that a test gives stay as they are, which is how it sends an old id or a wrong hash.
    // The id is set before the hash, since the hash is made from the fields.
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
    // The login itself is hashed with whatever Salt held before; the commands after it use the one
    // read here.
    answer.Read("sa", Salt);
    return answer;
  }
  bool IsRefused(const std::string& command, GameServerMap fields) {
    return !Ask(command, std::move(fields)).Get<bool>("ok");
  }

  // Open to the tests, so that one can spoil it.
  std::string Salt;

 private:
  OrvexNet::TransportFixture _transport;
  Ptr<OrvexNet::IConnection> _connection;
  OrvexNet::FrameDecoder _frames{1 << 24};
  int64_t _sequence = 0;
};

class PeerTest : public testing::Test {
 protected:
  // The order of these members matters: the server needs the folder and the peer needs the server,
  // and they are destroyed the other way round.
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
  // Read is used here because Ask would pass over both of these pushed commands.
  EXPECT_EQ(Client.Read().Name, "c.gtk");
  EXPECT_EQ(Client.Read().Name, "c.ab") << "the player plays on another device";
}

TEST_F(PeerTest, WhoDoesntReadWhatOthersSendIsDropped) {
  const int64_t ann = Client.LogIn("ann", "key").Get<int64_t>("a");
  Peer other(Server);
  other.LogIn("bob", "other key");
  // 5000 pages of 15,000 characters come to 75 million, all for ann, who reads nothing. Bob reads
  // his answers within Ask, so only she falls behind.
  constexpr int MORE_THAN_THE_SYSTEM_KEEPS = 5000;
  const auto page = New<GameServerMap>(GameServerMap{{"page", std::string(15'000, 'x')}});
  bool isThere = true;
  for (int i = 0; i < MORE_THAN_THE_SYSTEM_KEEPS && isThere; i++)
    isThere = other.Ask("c.dl", {{"a", ann}, {"m", page}}).Get<bool>("c");
  EXPECT_FALSE(isThere);
}

TEST_F(PeerTest, ACriticalCommandIsAppliedOnce) {
  Client.LogIn("ann", "key");
  const GameServerMap first{{"kts", 5}, {"tspent", 10}}, second{{"kts", 5}, {"tspent", 20}};
  EXPECT_EQ(Client.Ask("j.cstsp", first).Get<std::string>("r"), "o");
  EXPECT_EQ(Client.Ask("j.cstsp", second).Get<std::string>("r"), "o") << "another one of the same moment";
  // Ask works on a copy, so first has gained neither id nor hash, and the repeat goes out with new
  // ones. Only "re" marks it as a repeat.
  GameServerMap repeated = first;
  repeated["re"] = "C";
  EXPECT_EQ(Client.Ask("j.cstsp", repeated).Get<std::string>("r"), "o");
  // The total is the 20 of the second command, not the 10 that the repeat carries.
  EXPECT_EQ(Peer(Server).LogIn("ann", "key").Get<int64_t>("ts"), 20);
}

}  // namespace
}  // namespace Backend
