#include "social/profiles/public_profiles.h"

#include <numeric>

#include "net/webservices/web_services_fixture.h"

namespace Zal {
namespace {

class PublicProfilesTest : public OrvexNet::WebServicesFixture {
 protected:
  PublicProfilesTest() { LogIn(); }

  void Fail() { SetAnswer("200 OK", R"({"uri": "/x", "error": ["busy"]})"); }
  // Both services read their own part.
  void Tell(const std::string& players, const std::string& guilds) {
    SetAnswer("200 OK", R"({"uri": "/x", "data": {"collectionData": [)" + players + R"(], "guilds": [)" +
                            guilds + "]}}");
  }
  PublicProfiles::ById Get(const Engine::Task<PublicProfiles::ById>& asked) {
    EXPECT_TRUE(Wait(asked));
    return asked.Result();
  }
};

TEST_F(PublicProfilesTest, OnlyWhatTheServerHasToldIsKept) {
  Fail();
  EXPECT_TRUE(Get(PublicProfiles::GetPlayers({8})).empty())
      << "he isn't taken for somebody without an alliance";
  Tell(R"({"collectionWebResourceId": 8, "validatedGamerId": "Rex#0427", "accountGamerIdIconId": 3})",
       R"({"guildId": 5, "accountId": 8, "guildAlias": "Rovers", "guildIconId": 1, "guildRoleId": 1,
           "isGuildMaster": false})");
  EXPECT_EQ(Get(PublicProfiles::GetPlayers({8}))[8].GuildAlias, "Rovers");
  Fail();
  EXPECT_EQ(Get(PublicProfiles::GetPlayers({8, 9})).size(), 1u) << "known for a while";
}

TEST_F(PublicProfilesTest, ManyAlliancesAreAskedForInParts) {
  Tell("", R"({"guildId": 5, "guildAlias": "Rovers", "guildIconId": 1, "nbrMembers": 12})");
  std::vector<int64_t> guilds(150);
  std::iota(guilds.begin(), guilds.end(), 1);
  auto told = Get(PublicProfiles::GetGuilds(guilds));
  EXPECT_EQ(Requests().size(), 2u);
  EXPECT_EQ(told.size(), 150u);
  EXPECT_EQ(told[5].MemberCount, 12);
  EXPECT_EQ(told[6].MemberCount, 0) << "it has ended";
  Get(PublicProfiles::GetGuilds(guilds));
  EXPECT_EQ(Requests().size(), 2u);
}

}  // namespace
}  // namespace Zal
