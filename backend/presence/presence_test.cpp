#include "backend/presence/presence.h"

#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "backend/companions/companions.h"
#include "backend/player/friendships.h"
#include "net/services/presence_messages.h"

namespace Backend {
namespace {

using namespace OrvexNet;
using testing::ElementsAre;

class PresenceTest : public CommandFixture {
 protected:
  PresenceTest() { Commands = PresenceCommands(); }

  // A further connection of somebody who plays.
  Engine::Ptr<Session> Connect(const Engine::Ptr<Session>& game, const std::string& name,
                               ResultKind expected = ResultKind::SuccessfulLogin,
                               const std::string& token = "") {
    const auto session = Engine::New<Session>(
        World, [this, name](const std::string& command, const Engine::Ptr<GameServerMap>& event) {
          if (command != "c.fu") return _told[name].push_back(command);
          PresenceStatusChangedEvent changed;
          SfcSerializer::InitializeObject(changed, *event);
          std::string all;
          for (const auto& [account, status] : changed.Statuses) all += _names[account] + ":" + status + " ";
          _told[name].push_back(all);
        });
    _names[game->Player->Id] = name;
    LoginWithTokenRequest request;
    request.AccountId = game->Player->Id;
    request.Token = token.empty() ? game->Token() : token;
    EXPECT_EQ(Ask(request, session).Result, expected);
    return session;
  }
  void SetStatus(const Engine::Ptr<Session>& session, const std::string& status) {
    SetPresenceStatusRequest request;
    request.Status = status;
    Ask(request, session);
  }
  void Watch(const Engine::Ptr<Session>& session, const std::vector<int64_t>& accounts) {
    SubscribeToUserStatusRequest request;
    request.AccountIds = accounts;
    Ask(request, session);
  }
  std::vector<std::string> Told(const std::string& name) { return std::exchange(_told[name], {}); }

  std::map<std::string, std::vector<std::string>> _told;
  std::map<int64_t, std::string> _names{{FIRST_COMPANION, "rowan"}};
};

TEST_F(PresenceTest, FriendsAreSeenToComeAndGo) {
  const auto bob = Join("bob");
  const auto own = Connect(Player, "ann");
  _names[bob->Player->Id] = "bob";
  SetStatus(Connect(bob, "bob"), "A");
  Watch(own, {FIRST_COMPANION, bob->Player->Id});
  EXPECT_THAT(Told("ann"), ElementsAre("rowan:A bob:offline ")) << "they aren't friends yet";
  SetStatus(Connect(bob, "bob"), "B");
  Told("bob");
  EXPECT_THAT(Told("ann"), ElementsAre());
  World->Act([&] {
    Player->Player->Get<Friendships>().Set(bob->Player->Id, Friendships::Status::Confirmed, 0,
                                           Friendships::Source::InGame);
  });

  const auto first = Connect(bob, "bob");
  SetStatus(first, "A");
  SetStatus(first, "A");
  SetStatus(first, "B");
  EXPECT_THAT(Told("ann"), ElementsAre("bob:A ", "bob:B "));

  // His device connects anew before the old connection is known to be lost.
  const auto second = Connect(bob, "bob");
  EXPECT_THAT(Told("bob"), ElementsAre("c.ab"));
  first->End();
  EXPECT_THAT(Told("ann"), ElementsAre());
  EXPECT_THROW(SetStatus(first, "A"), BadRequest);
  second->End();
  EXPECT_THAT(Told("ann"), ElementsAre("bob:offline "));
  EXPECT_EQ(World->FindSession(bob->Player->Id), bob) << "his game goes on";

  Watch(own, {});
  SetStatus(Connect(bob, "bob"), "A");
  EXPECT_THAT(Told("ann"), ElementsAre());
}

TEST_F(PresenceTest, OnlyTheTokenOfTheGameSessionOpens) {
  const auto refused = Connect(Player, "ann", ResultKind::InvalidToken, "another one");
  EXPECT_THROW(SetStatus(refused, "A"), BadRequest);

  const auto own = Connect(Player, "ann");
  Player->End();
  SetStatus(own, "A");  // it counts when he enters, and not later
}

}  // namespace
}  // namespace Backend
