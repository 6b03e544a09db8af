// What the device answers itself, from what the server has told it before.
#include "base/values/units_of_time.h"
#include "net/services/alliance_info.h"
#include "net/services/friends.h"
#include "net/services/leaderboard_scores.h"
#include "net/webservices/web_services_fixture.h"

namespace OrvexNet {
namespace {

using Engine::New;

CacheModule Caches() {
  CacheModule all = LeaderboardCaches();
  for (const CacheModule& more : {GuildCaches(), FriendCaches()}) {
    all.Types.insert(all.Types.end(), more.Types.begin(), more.Types.end());
    all.Observers.insert(all.Observers.end(), more.Observers.begin(), more.Observers.end());
  }
  return all;
}

class KeptAnswersTest : public WebServicesFixture {
 protected:
  KeptAnswersTest() : WebServicesFixture(Caches()) { LogIn(); }

  // The server answers with these data, if it is asked at all. It wants to hear nothing more until `next`.
  template <class Request>
  bool Ask(const Engine::Ptr<Request>& request, const std::string& data, int64_t next = 0) {
    SetAnswer("200 OK", R"({"uri": "/x", "nextCallTimeMillis": )" + std::to_string(next) + R"(, "data": )" +
                            data + "}");
    EXPECT_TRUE(Wait(request->Send()));
    return request->Continue();
  }
  std::string Scores(std::vector<int64_t> accounts, const std::string& data) {
    const auto request = New<GetLeaderboardScoresByAccountIdsRequest>();
    request->Body->AccountIds = std::move(accounts);
    request->Body->LeaderboardIds = {5};
    EXPECT_TRUE(Ask(request, R"({"collectionData": [)" + data + "]}"));
    std::string scores;
    for (const auto& account : request->Response()->Accounts)
      scores += std::to_string(account.AccountId) + ":" + std::to_string(account.Scores.at(0)->Score) + " ";
    return scores;
  }
  static std::string Score(int64_t account, int64_t score) {
    return R"({"collectionWebResourceId": )" + std::to_string(account) +
           R"(, "leaderBoardScores": [{"leaderboardId": 5, "leaderboardMaxScore": 99, "leaderboardScore": )" +
           std::to_string(score) + "}]}";
  }
};

TEST_F(KeptAnswersTest, ScoresOfManyAnswerForFewOfThem) {
  EXPECT_EQ(Scores({1, 2}, Score(1, 10) + "," + Score(2, 20)), "1:10 2:20 ");
  EXPECT_EQ(Scores({2}, Score(2, 21)), "2:20 ");
  EXPECT_EQ(Requests().size(), 1u);
  EXPECT_EQ(Scores({1, 3}, Score(1, 11)), "1:11 ") << "somebody isn't known yet";
  EXPECT_EQ(Requests().size(), 2u);
  EXPECT_EQ(Scores({3, 2, 1}, ""), "3:0 2:20 1:11 ") << "the server knows nothing of the third";
  EXPECT_EQ(Requests().size(), 2u);
}

TEST_F(KeptAnswersTest, AlliancesOfOthersStandInWhileTheServerAsksForPatience) {
  const auto ask = [this](std::vector<int64_t> accounts) {
    const auto request = New<GetGuildShortProfileRequest>();
    request->Body->AccountIds = std::move(accounts);
    const int64_t later = Orvex::DateTime::UtcNow().ToUnixMilliseconds() + Orvex::MS_PER_MINUTE;
    EXPECT_TRUE(Ask(request, R"({"guilds": [{"guildId": 8, "accountId": 1, "guildAlias": "Rovers",
                                 "guildIconId": 0, "guildRoleId": 1, "isGuildMaster": true}]})",
                    later));
    return request->Response()->Guilds.size();
  };
  EXPECT_EQ(ask({1, 2}), 1u);
  EXPECT_EQ(ask({2}), 0u) << "he is in none";
  EXPECT_EQ(ask({1}), 1u);
  EXPECT_EQ(Requests().size(), 1u);
}

TEST_F(KeptAnswersTest, FriendsAreImportedOnceUnlessThatFails) {
  const auto import = [this](const std::string& data) {
    const auto request = New<ImportFriendsFromFacebookRequest>();
    request->Body->FacebookIds = {"a", "b"};
    return Ask(request, data);
  };
  EXPECT_FALSE(import(R"({"failureReasonCode": "u"})"));
  EXPECT_TRUE(import("{}"));
  EXPECT_TRUE(import(R"({"failureReasonCode": "u"})"));
  EXPECT_EQ(Requests().size(), 2u);
}

}  // namespace
}  // namespace OrvexNet
