/*
 * Checks who is told of whom when players search for an opponent. Look sends a search with a range
 * of points around the player's own, and FoundBy reads the opponents from the events pushed to a
 * player. The order of the searches matters, because two players can meet when the later search
 * comes in. Time passes as the test moves the world's clock.
 */
#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/session/loop_in_progress.h"

namespace Backend {
namespace {

using namespace Zal;
using testing::ElementsAre;
using testing::IsEmpty;

class MatchmakingTest : public CommandFixture {
 protected:
  // The range reaches equally far to both sides: 100 points with a radius of 50 accept opponents
  // from 50 to 150.
  void Look(const Engine::Ptr<Session>& player, int64_t points, int64_t radius, const char* pool = "arena") {
    MatchmakingMakeRequest request;
    request.MatchPointsSelf = points;
    request.MatchPointsLow = points - radius;
    request.MatchPointsHigh = points + radius;
    request.PoolId = pool;
    EXPECT_TRUE(Ask(request, player).Ok);
  }
  // The accounts that he was told, in order.
  std::vector<int64_t> FoundBy(const std::string& name) {
    std::vector<int64_t> found;
    for (const auto& [command, event] : Pushed[name]) {
      if (command == "c.ky") found.push_back(event->Get<int64_t>("oa"));
    }
    return found;
  }
};

TEST_F(MatchmakingTest, PlayersMeetWhoLookForOneAnother) {
  const auto ben = Join("ben"), cleo = Join("cleo");
  Look(Player, 100, 50);
  Look(cleo, 100, 50, "season");
  // Ben accepts 70 to 270, which includes Ann's 100, but she accepts 50 to 150 and he has 170.
  // Cleo has Ann's exact points but waits in another pool.
  Look(ben, 170, 100);
  EXPECT_THAT(FoundBy("ben"), IsEmpty()) << "he would take her, but she looks for nearer ones";
  // Ann now accepts 0 to 200, so each lies within the other's range and both are told.
  Look(Player, 100, 100);
  EXPECT_THAT(FoundBy("ann"), ElementsAre(ben->Player->Id));
  EXPECT_THAT(FoundBy("ben"), ElementsAre(Player->Player->Id));
  EXPECT_THAT(FoundBy("cleo"), IsEmpty());
}

TEST_F(MatchmakingTest, WhoStopsLookingIsNotFound) {
  const auto ben = Join("ben");
  Look(Player, 100, 50);
  Ask(MatchmakingCancelRequest());
  Look(ben, 100, 50);
  EXPECT_THAT(FoundBy("ben"), IsEmpty());
}

// His game was closed during the search.
TEST_F(MatchmakingTest, WhoComesBackHasToLookAnew) {
  const auto ben = Join("ben");
  Look(Player, 100, 50);
  Player->End();
  Player = Join("ann");
  Ask(HaveLoopInProgress_Request());  // as each start does
  Look(ben, 100, 50);
  EXPECT_THAT(FoundBy("ben"), IsEmpty());
}

TEST_F(MatchmakingTest, TheComputerJoinsABrawlThatNobodyElseWants) {
  Look(Player, 100, 50, "brawl");
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(11));
  EXPECT_THAT(FoundBy("ann"), ElementsAre(COMPUTER_BRAWLER));
}

}  // namespace
}  // namespace Backend
