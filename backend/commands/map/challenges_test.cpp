#include "backend/player/challenges.h"

#include "backend/command_fixture.h"
#include "backend/framework/refused.h"
#include "backend/player/resources.h"
#include "commands/map/challenge_messages.h"

namespace Backend {
namespace {

using namespace Zal;

constexpr const char* TOWER = "tower_embers";

class ChallengesTest : public CommandFixture {
 protected:
  ChallengesTest() : CommandFixture({.Level = 10, .Fortune = Fortune::Rich}) {}
  template <class Request>
  auto Pay(const std::string& tower) {
    Request request;
    request.EventTrackingId = tower;
    return Ask(request);
  }
  void End(bool isWon, size_t rewards) {
    Look([&](Account& player) { EXPECT_EQ(EndBattleOf(player, TOWER, 7, isWon).size(), rewards); });
  }
  bool CanBattle() {
    bool can = true;
    Look([&](Account& player) {
      try {
        NextBattleOf(player, TOWER);
      } catch (const Refused&) {
        can = false;
      }
    });
    return can;
  }
};

TEST_F(ChallengesTest, ATowerIsPaidForWonAndLost) {
  EXPECT_FALSE(CanBattle()) << "it takes coins to enter";
  const auto entered = Pay<BuyEnterChallenge_Request>(TOWER);
  EXPECT_EQ(entered.Result, CommandResults::OK);
  EXPECT_EQ(entered.UpdatedProgression->Status, PVEChallengeProgression::EntryStatus::Paid);
  EXPECT_FALSE(entered.NewResourcesValues.empty());
  EXPECT_NE(Pay<BuyEnterChallenge_Request>(TOWER).Result, CommandResults::OK) << "once is enough";
  End(true, 0);
  End(true, 1);
  EXPECT_NE(Pay<BuyContinueChallenge_Request>(TOWER).Result, CommandResults::OK) << "he may still lose";
  for (int i = 0; i < 3; i++) End(false, 0);
  EXPECT_FALSE(CanBattle());
  const auto continued = Pay<BuyContinueChallenge_Request>(TOWER);
  EXPECT_EQ(continued.UpdatedProgression->LossCounter, 2);
  EXPECT_EQ(continued.UpdatedProgression->WinCounter, 2);
  EXPECT_TRUE(CanBattle());
  for (const size_t rewards : {0, 1, 1}) End(true, rewards);
  EXPECT_FALSE(CanBattle()) << "it is won";

  World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  EXPECT_EQ(Pay<BuyEnterChallenge_Request>(TOWER).UpdatedProgression->WinCounter, 0)
      << "it begins anew each day";
  End(true, 0);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  EXPECT_TRUE(CanBattle()) << "nobody loses what he has paid for";
  Look([](Account& player) { EXPECT_EQ(ProgressOf(player, TOWER).WinCounter, 1); });
}

TEST_F(ChallengesTest, AFreeTowerBeginsAnewEachDayUnlessHeHasPaidToGoOn) {
  constexpr const char* FREE_TOWER = "tower_thorns";
  const auto end = [this](bool isWon) {
    Look([&](Account& player) { EndBattleOf(player, FREE_TOWER, 7, isWon); });
  };
  const auto winsAfterADay = [this] {
    World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
    int64_t wins = 0;
    Look([&](Account& player) { wins = ProgressOf(player, FREE_TOWER).WinCounter; });
    return wins;
  };
  end(true);
  EXPECT_EQ(winsAfterADay(), 0);
  end(true);
  for (int i = 0; i < 3; i++) end(false);
  EXPECT_EQ(Pay<BuyContinueChallenge_Request>(FREE_TOWER).Result, CommandResults::OK);
  EXPECT_EQ(winsAfterADay(), 1);
  end(false);
  EXPECT_EQ(winsAfterADay(), 0) << "he has lost";
}

TEST_F(ChallengesTest, ATowerOfALiveEventStandsAsLongAsTheEventRuns) {
  const std::string tower = GoToEvent("Tower of Tides");
  Look([&](Account& player) {
    const auto battle = NextBattleOf(player, tower);
    ASSERT_TRUE(battle);
    EXPECT_EQ(battle->GetTeam().size(), 2u);
  });
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(72 * 60 + 5));
  Look([&](Account& player) {
    EXPECT_TRUE(EndBattleOf(player, tower, 7, true).empty()) << "who fights when it ends can go on";
    EXPECT_EQ(EndBattleOf(player, tower, 7, true).size(), 1u);
  });
  World->Clock.Advance(Orvex::TimeSpan::FromHours(1));
  EXPECT_EQ(Pay<BuyEnterChallenge_Request>(tower).Result, CommandResults::EVENT_NOT_ACTIVE);
}

TEST_F(ChallengesTest, OnlyTowersOfTheMapTakePayments) {
  EXPECT_NE(Pay<BuyEnterChallenge_Request>("no_tower").Result, CommandResults::OK);
  EXPECT_NE(Pay<BuyEnterChallenge_Request>("").Result, CommandResults::OK);
}

TEST_F(ChallengesTest, ATowerThatWasWonByAWrongClockBeginsAnew) {
  World->Clock.Advance(Orvex::TimeSpan::FromDays(335));
  Pay<BuyEnterChallenge_Request>(TOWER);
  for (const size_t rewards : {0, 1, 0, 1, 1}) End(true, rewards);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(-335));
  EXPECT_EQ(Pay<BuyEnterChallenge_Request>(TOWER).Result, CommandResults::OK);
}

}  // namespace
}  // namespace Backend
