/*
 * Plays matchmaking through connections that are entered in addition to the players' games. Each
 * of them writes what it is pushed into the fixture, by account for opponents and as one text for
 * queues, and the tests compare that with whom they expect. Searches are made by request or
 * directly with BeginSearch, to show that both meet in the same world.
 */
#include "backend/matchmaking/matchmaking.h"

#include <set>

#include "backend/battle/searches.h"
#include "backend/command_fixture.h"
#include "net/protocol/sfc_endpoint.h"

namespace Backend {
namespace {

using namespace OrvexNet;

class MatchmakingServerTest : public CommandFixture {
 protected:
  MatchmakingServerTest() { Commands = MatchmakingCommands(); }

  // A further connection of somebody who plays, which lasts as long as the test.
  Engine::Ptr<Session> Enter(const Engine::Ptr<Session>& game) {
    // The event's command decides where it goes: the text of a "c.ko" is appended to what was
    // heard, and a "c.ky" holds opponents.
    const auto session =
        Engine::New<Session>(World, [this, account = game->Player->Id](
                                        const std::string& command, const Engine::Ptr<GameServerMap>& event) {
          if (command == "c.ko") _heard += event->Get<std::string>("mpp");
          if (command != "c.ky") return;
          MatchmakingAnswerReceived found;
          SfcSerializer::InitializeObject(found, *event);
          // Each answer replaces the one before, so that a test sees the latest group and not a
          // sum of them.
          _found[account] = {found.AccountIdOther};
          for (const auto& other : found.AdditionalMatches) _found[account].insert(other.AccountId);
        });
    // Tests pass the result of Enter straight on to Ask. Without this reference, nothing in the
    // test would hold such a connection afterwards.
    _connections.push_back(session);
    LoginWithTokenRequest request;
    request.AccountId = game->Player->Id;
    request.Token = game->Token();
    EXPECT_EQ(Ask(request, session).Result, ResultKind::SuccessfulLogin);
    return session;
  }
  // The range from 0 to 100 covers all points used here, 10 to 40, so that points keep nobody
  // apart.
  static MatchmakingMakeRequest Search(int64_t points, int64_t size = 2) {
    MatchmakingMakeRequest request;
    request.MatchPointsSelf = points;
    request.MatchPointsLow = 0;
    request.MatchPointsHigh = 100;
    request.PoolId = "arena";
    request.MatchSize = size;
    return request;
  }
  // Whom somebody was told as his opponents.
  std::set<int64_t> FoundBy(const Engine::Ptr<Session>& game) { return _found[game->Player->Id]; }
  static std::set<int64_t> People(const std::vector<Engine::Ptr<Session>>& games) {
    std::set<int64_t> people;
    for (const auto& game : games) people.insert(game->Player->Id);
    return people;
  }

  std::vector<Engine::Ptr<Session>> _connections;
  std::map<int64_t, std::set<int64_t>> _found;
  std::string _heard;
};

TEST_F(MatchmakingServerTest, PlayersMeetWhicheverServerTheyAsk) {
  const auto ben = Join("ben"), cleo = Join("cleo");
  const auto own = Enter(Player);
  Ask(Search(10), own);
  // Ending the connection ends its search, so that Ben, who asks next, finds nobody.
  own->End();
  Ask(Search(20), Enter(ben));
  EXPECT_EQ(FoundBy(ben), People({})) << "she has gone";
  // Cleo searches without a matchmaking connection, as from her game. Ben hears of her on his
  // connection, she of him on her game's.
  World->Act([&] { BeginSearch(*World, *cleo->Player, Search(30)); });
  EXPECT_EQ(FoundBy(ben), People({cleo}));
  EXPECT_FALSE(Pushed["cleo"].empty());
}

TEST_F(MatchmakingServerTest, GroupsComeTogetherWithoutThoseWhomSomebodyExcludes) {
  const auto ben = Join("ben"), cleo = Join("cleo"), dan = Join("dan");
  MatchmakingMakeRequest wary = Search(10, 3);
  // Three are needed, but the first player and Ben can't be together. With Cleo there are three
  // who search and still no group. Dan makes it possible: he, Cleo and one of the two, so that
  // each is told of 2 others.
  wary.ExcludedIds = {ben->Player->Id};
  Ask(wary, Enter(Player));
  Ask(Search(20, 3), Enter(ben));
  Ask(Search(30, 3), Enter(cleo));
  EXPECT_EQ(FoundBy(cleo), People({}));
  Ask(Search(40, 3), Enter(dan));
  EXPECT_EQ(FoundBy(dan).size(), 2u);
  EXPECT_EQ(FoundBy(cleo).size(), 2u);
  // True if exactly one of the two sets is empty.
  EXPECT_NE(FoundBy(Player).empty(), FoundBy(ben).empty()) << "one of them has to wait";
}

TEST_F(MatchmakingServerTest, AQueueIsThereAsLongAsItsConnection) {
  MatchmakingOfflineAnswerReceived answer;
  answer.Data = "a lobby";
  const int64_t account = Player->Player->Id;
  EXPECT_FALSE(TellQueue(*World, account, answer));
  const auto queue = Enter(Player), search = Enter(Player);
  Ask(MatchmakingCreateNotificationQueueRequest(), queue);
  // This connection made no queue, so its end must leave that of the other one alone, though the
  // account is the same.
  search->End();
  EXPECT_TRUE(TellQueue(*World, account, answer));
  EXPECT_EQ(_heard, "a lobby");
  queue->End();
  EXPECT_FALSE(TellQueue(*World, account, answer));
}

}  // namespace
}  // namespace Backend
