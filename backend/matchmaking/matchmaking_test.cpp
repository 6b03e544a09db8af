#include "backend/matchmaking/matchmaking.h"

#include <gmock/gmock.h>

#include "backend/battle/searches.h"
#include "backend/command_fixture.h"
#include "net/protocol/sfc_endpoint.h"

namespace Backend {
namespace {

using namespace OrvexNet;
using testing::ElementsAre;
using testing::IsEmpty;

class MatchmakingServerTest : public CommandFixture {
 protected:
  MatchmakingServerTest() { Commands = MatchmakingCommands(); }

  // A further connection of somebody who plays.
  Engine::Ptr<Session> Enter(const Engine::Ptr<Session>& game) {
    const auto session = Engine::New<Session>(
        World,
        [this, account = game->Player->Id](const std::string& command, const Engine::Ptr<Fields>& event) {
          _told[account].push_back(command == "c.ky" ? std::to_string(event->Get<int64_t>("oa"))
                                                     : event->Get<std::string>("mpp"));
        });
    LoginWithTokenRequest request;
    request.AccountId = game->Player->Id;
    request.Token = game->Token();
    EXPECT_EQ(Ask(request, session).Result, ResultKind::SuccessfulLogin);
    return session;
  }
  static MatchmakingMakeRequest Search(int64_t points, int64_t size = 2) {
    MatchmakingMakeRequest request;
    request.MatchPointsSelf = points;
    request.MatchPointsLow = 0, request.MatchPointsHigh = 100;
    request.PoolId = "arena";
    request.MatchSize = size;
    return request;
  }
  std::vector<std::string> Told(const Engine::Ptr<Session>& game) {
    return std::exchange(_told[game->Player->Id], {});
  }
  static std::string Name(const Engine::Ptr<Session>& game) { return std::to_string(game->Player->Id); }

  std::map<int64_t, std::vector<std::string>> _told;
};

TEST_F(MatchmakingServerTest, PlayersMeetWhicheverServerTheyAsk) {
  const auto ben = Join("ben"), cleo = Join("cleo");
  const auto own = Enter(Player);
  Ask(Search(10), own);
  own->End();
  Ask(Search(20), Enter(ben));
  EXPECT_THAT(Told(ben), IsEmpty()) << "she has gone";
  World->Act([&] { BeginSearch(*World, *cleo->Player, Search(30)); });
  EXPECT_THAT(Told(ben), ElementsAre(Name(cleo)));
  EXPECT_THAT(Pushed["cleo"], testing::Not(IsEmpty()));
}

TEST_F(MatchmakingServerTest, GroupsComeTogetherWithoutThoseWhomSomebodyExcludes) {
  const auto ben = Join("ben"), cleo = Join("cleo"), dan = Join("dan");
  MatchmakingMakeRequest wary = Search(10, 3);
  wary.ExcludedIds = {ben->Player->Id};
  Ask(wary, Enter(Player));
  Ask(Search(20, 3), Enter(ben));
  Ask(Search(30, 3), Enter(cleo));
  EXPECT_THAT(Told(cleo), IsEmpty());
  Ask(Search(40, 3), Enter(dan));
  EXPECT_THAT(Told(dan), ElementsAre(Name(Player)));
  EXPECT_THAT(Told(cleo), ElementsAre(Name(dan)));
  EXPECT_THAT(Told(ben), IsEmpty());
}

TEST_F(MatchmakingServerTest, AQueueIsThereAsLongAsItsConnection) {
  MatchmakingOfflineAnswerReceived answer;
  answer.Data = "a lobby";
  const int64_t account = Player->Player->Id;
  EXPECT_FALSE(TellQueue(*World, account, answer));
  const auto queue = Enter(Player), search = Enter(Player);
  Ask(MatchmakingCreateNotificationQueueRequest(), queue);
  search->End();
  EXPECT_TRUE(TellQueue(*World, account, answer));
  EXPECT_THAT(Told(Player), ElementsAre("a lobby"));
  queue->End();
  EXPECT_FALSE(TellQueue(*World, account, answer));
}

}  // namespace
}  // namespace Backend
