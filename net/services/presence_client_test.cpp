#include "net/services/presence_client.h"

#include <gmock/gmock.h>

#include "net/services/side_client_fixture.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Orvex::TimeSpan;

class PresenceClientTest : public SideClientFixture {
 public:
  PresenceClientTest() {
    Server.SetAnswer([this](TestServer& server, const ReceivedCommand& command) {
      const std::lock_guard lock(_lock);
      if (command.Name == "c.fcp") _heard += command.Fields->Get<std::string>("cs") + " ";
      if (command.Name == "c.fcs")
        _heard += std::to_string((*command.Fields)["al"].ToList()->size()) + " watched ";
      server.Respond(command, {{"r", _isOpen ? "S" : "I"}, {"sa", "SALT"}, {"l", SessionList()}});
    });
    _network->Presence = Address();
    _presence->StatusesChanged.Add([this](const std::vector<AccountStatus>& changed) {
      for (const auto& [account, status] : changed) _seen += std::to_string(account) + ":" + status + " ";
    });
    EachTurn = [this] { _presence->Tick(TimeSpan::FromMilliseconds(50)); };
  }
  ~PresenceClientTest() override {
    EachTurn = nullptr;
    _presence->Dispose();
  }

  bool Hears(const std::string& expected) {
    const bool isHeard = RunUntil([&] { return Heard() == expected; });
    if (!isHeard) ADD_FAILURE() << Heard();
    const std::lock_guard lock(_lock);
    _heard.clear();
    return isHeard;
  }
  std::string Heard() {
    const std::lock_guard lock(_lock);
    return _heard;
  }
  bool Sees(const std::string& expected) {
    return RunUntil([&] { return _seen == expected; }) && std::exchange(_seen, "") == expected;
  }
  void Tell(int64_t account, const std::string& status) {
    Server.Push("c.fu",
                {{"r", SessionList{New<GameServerMap>(GameServerMap{{"a", account}, {"s", status}})}}});
  }

  std::mutex _lock;
  std::string _heard, _seen;
  std::atomic<bool> _isOpen = true;
  const Ptr<PresenceClient> _presence = New<PresenceClient>(_services);
};

TEST_F(PresenceClientTest, KnowsWhoIsThereAsLongAsItIsConnected) {
  _presence->SetStatus("A");
  _presence->Watch({8, 9});
  EXPECT_EQ(_presence->StatusOf(8), "offline");
  EXPECT_EQ(_presence->StatusOf(10), "");
  _presence->Connect();
  ASSERT_TRUE(Hears("2 watched A "));
  Tell(8, "B");
  Tell(8, "B");
  Tell(10, "A");
  Tell(9, "A");
  ASSERT_TRUE(Sees("8:B 9:A "));
  _presence->SetStatus("B");
  _presence->Watch({9, 8});
  _presence->Watch({9});
  ASSERT_TRUE(Hears("B 1 watched "));

  // The server is gone for a while, and the client comes back by itself.
  _isOpen = false;
  Server.Kill();
  ASSERT_TRUE(Sees("9:offline "));
  _isOpen = true;
  ASSERT_TRUE(Hears("1 watched B "));

  Client->Account->Update(70);
  ASSERT_TRUE(Hears("0 watched B "));
}

TEST_F(PresenceClientTest, FollowsTheSessionOfTheGame) {
  _presence->Watch({8});
  _presence->Connect();
  ASSERT_TRUE(Hears("1 watched offline "));
  Tell(8, "A");
  ASSERT_TRUE(Sees("8:A "));

  // A short gap is no matter, whenever it is.
  for (int i = 0; i < 3; i++) {
    _game->IsThere = false;
    _presence->Tick(TimeSpan::FromSeconds(50));
    _game->IsThere = true;
    _presence->Tick(TimeSpan::FromSeconds(50));
  }
  EXPECT_TRUE(_presence->IsConnected());
  _game->IsThere = false;
  _presence->Tick(TimeSpan::FromSeconds(61));
  ASSERT_TRUE(Sees("8:offline "));
  _presence->Tick(TimeSpan::FromSeconds(61));
  EXPECT_FALSE(_presence->IsConnected());
  _game->IsThere = true;
  ASSERT_TRUE(Hears("1 watched offline "));
}

}  // namespace
}  // namespace OrvexNet
