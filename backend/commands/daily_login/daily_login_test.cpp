/*
 * Plays through the daily login commands on a world whose clock the tests move by whole days. The
 * fixture's helpers send the requests and StateOf works out how a day of the grid stands. Together
 * the tests cover missed days, a clock that jumps, a gift that no longer exists and the order of
 * big gifts.
 */
#include "backend/command_fixture.h"
#include "commands/daily_login/daily_login_messages.h"

namespace Backend {
namespace {

using namespace Zal;

class DailyLoginTest : public CommandFixture {
 protected:
  DailyLoginSave Save() { return Ask(GetDailyLoginSave_Request()).Save; }
  auto Claim(const char* type) { return Ask(DailyLoginReward_Request(type)); }
  auto ClaimDay() { return Claim(DailyLoginReward_Request::GRID); }
  void Wait(int days) { World->Clock.Advance(Orvex::TimeSpan::FromDays(days)); }
  // Records answer while the server acts.
  DailyLoginSave::DayState StateOf(int32_t day) {
    // Asked first, because the request also starts a new day or grid on the server if one is due.
    const DailyLoginSave save = Save();
    DailyLoginSave::DayState state{};
    Look([&](Account& player) { state = save.StateOf(day, player.World.Clock.Time()); });
    return state;
  }
};

TEST_F(DailyLoginTest, EachDayBringsOneGift) {
  using State = DailyLoginSave::DayState;
  EXPECT_EQ(StateOf(0), State::Ready);
  const auto first = ClaimDay();
  EXPECT_EQ(first.Rewards.size(), 1u);
  EXPECT_EQ(first.Save->DailyLoginCountGrid, 1);
  EXPECT_EQ(ClaimDay().Result, CommandResults::REWARD_ALREADY_COLLECTED);
  EXPECT_EQ(StateOf(27), State::Uncollected);
  Wait(3);
  EXPECT_EQ(Save().TotalDailyLoginCount, 2) << "he was away for two days";
  EXPECT_EQ(StateOf(1), State::Ready);
  EXPECT_EQ(StateOf(25), State::Uncollected);
  // One gift is collected and 25 days of the grid are left, today included. That makes 26 gifts at
  // most, so index 25 is the last within reach.
  EXPECT_EQ(StateOf(26), State::Missed);
  EXPECT_EQ(ClaimDay().Result, CommandResults::OK);
  // Together with the 3 days before, this is day 28, the first one after the grid.
  Wait(25);
  EXPECT_EQ(Save().DailyLoginCountGrid, 0) << "a new grid";
  EXPECT_EQ(Save().TotalGridResets, 1);
  EXPECT_EQ(Claim("?").Result, CommandResults::INVALID);
}

TEST_F(DailyLoginTest, AClockThatWasWrongForADayCostsNoGift) {
  Wait(335);
  EXPECT_EQ(ClaimDay().Result, CommandResults::OK);
  // Now the login, the collection and the grid all lie in the future, and each must be put right
  // for the next claim to work.
  Wait(-335);
  EXPECT_EQ(ClaimDay().Result, CommandResults::OK);
  Wait(1);
  EXPECT_EQ(Save().DailyLoginCountGrid, 1);
  EXPECT_EQ(ClaimDay().Result, CommandResults::OK);
}

TEST_F(DailyLoginTest, WhoseGiftIsGoneGetsTheNextOne) {
  Look([](Account&) {
    const auto grid = GetConfiguration<DailyLoginGridConfigData>()->CurrentGrid.Get();
    // Breaks the link of the first gift, so the claim has to move on to the second.
    grid->RegularRewards[0].Get()->RewardData.Guid = "not there";
  });
  const auto first = ClaimDay();
  EXPECT_EQ(first.Rewards.size(), 1u);
  EXPECT_EQ(first.Save->DailyLoginCountGrid, 2);
  EXPECT_EQ(ClaimDay().Result, CommandResults::REWARD_ALREADY_COLLECTED);
}

TEST_F(DailyLoginTest, ManyDaysBringBigGifts) {
  const auto claim = [this] { return Claim(DailyLoginReward_Request::BIG_GIFT); };
  // This is the first login and the loop adds 29 more, which makes 30. From 7 logins on nothing is
  // claimed, so two gifts are waiting at the end.
  Save();
  for (int day = 1; day < 30; day++) {
    if (day < 7) EXPECT_EQ(claim().Result, CommandResults::REWARD_ALREADY_COLLECTED);
    Wait(1);
    Save();
  }
  EXPECT_EQ(claim().Save->CollectedBigGiftsLoginCount, 7) << "the lowest first";
  EXPECT_EQ(claim().Save->CollectedBigGiftsLoginCount, 30);
  EXPECT_EQ(claim().Result, CommandResults::REWARD_ALREADY_COLLECTED);
}

}  // namespace
}  // namespace Backend
