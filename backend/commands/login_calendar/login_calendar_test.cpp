#include "backend/command_fixture.h"
#include "backend/player/daily_logins.h"
#include "backend/player/mailbox.h"
#include "backend/player/resources.h"
#include "commands/login_calendar/login_calendar_messages.h"
#include "data/records/resources/resource_type_data.h"

namespace Backend {
namespace {

using namespace Zal;

class LoginCalendarTest : public CommandFixture {
 protected:
  CalendarProgress Progress() {
    return Ask(UpdateLoginCalendarSave_Request()).Save->CalendarProgressDict.at(_week);
  }
  auto Claim(int64_t segment, bool evenIfTooMuch = false) {
    ClaimLoginCalendarReward_Request request;
    request.SegmentIndex = segment, request.EventIdList = {_week}, request.ClaimIfOverflow = evenIfTooMuch;
    return Ask(request);
  }
  auto ClaimAll() {
    ClaimLoginCalendarReward_Request request;
    request.EventIdList = {_week}, request.ClaimAllRewards = true;
    return Ask(request);
  }
  // Others may run at the same time, and end together with it.
  void ClaimAllOfOthers() {
    const auto known = Ask(UpdateLoginCalendarSave_Request()).Save;
    ClaimLoginCalendarReward_Request request;
    for (const auto& [event, progress] : known->CalendarProgressDict)
      if (event != _week) request.EventIdList.push_back(event);
    request.ClaimAllRewards = request.ClaimIfOverflow = true;
    Ask(request);
  }
  void Wait(double days) { World->Clock.Advance(Orvex::TimeSpan::FromDays(days)); }

  std::string _week = GoToEvent("Trail week");
};

TEST_F(LoginCalendarTest, EachDayOpensASegment) {
  EXPECT_EQ(Progress().UncollectedSegmentIndexes, std::vector{0});
  EXPECT_EQ(Progress().HighestUnlockedSegmentIndex, 0) << "a day counts once";
  EXPECT_EQ(Claim(1).Result, CommandResults::REWARD_ALREADY_COLLECTED);
  EXPECT_EQ(Claim(0).Rewards.size(), 1u);
  EXPECT_EQ(Claim(0).Result, CommandResults::REWARD_ALREADY_COLLECTED);
  Wait(0.9);
  EXPECT_TRUE(Progress().UncollectedSegmentIndexes.empty());
  Wait(0.2);
  EXPECT_EQ(Progress().UncollectedSegmentIndexes, std::vector{1});
  Wait(7);
  EXPECT_FALSE(Ask(UpdateLoginCalendarSave_Request()).Save->CalendarProgressDict.contains(_week));
  EXPECT_EQ(ClaimAll().Result, CommandResults::REWARD_ALREADY_COLLECTED) << "it is over";
}

TEST_F(LoginCalendarTest, WhatHeHasNoRoomForStays) {
  for (int day = 0; day < 3; day++) Progress(), Wait(1);
  int32_t scent = 0;
  Look([&](Account& player) {
    const auto resource = DataLink<ResourceTypeData>("marsh_scent").Get();
    scent = resource->TypeId;
    player.Get<Resources>().Amounts[scent] = resource->GetGameplayMax();
  });
  const auto claimed = ClaimAll();
  EXPECT_EQ(claimed.Rewards.size(), 3u) << "of the first two days and the fourth";
  EXPECT_EQ(claimed.OverflowSegmentIndexes.at(_week), std::vector<int64_t>{2});
  EXPECT_EQ(claimed.Save->CalendarProgressDict.at(_week).UncollectedSegmentIndexes, std::vector{2});
  EXPECT_EQ(Claim(2, true).Result, CommandResults::OK);
  EXPECT_TRUE(Progress().UncollectedSegmentIndexes.empty());
}

TEST_F(LoginCalendarTest, OneGoesOnWhereTheGreatGiftsEnded) {
  const int64_t now = World->Clock.Time();
  const auto running = World->Data.Schedule().During(now, now + 1);
  auto calendar = *std::ranges::find(running, _week, &OrvexNet::ScheduledEvent::TrackingId);
  calendar.TrackingId = "legacy";
  calendar.Data["lbrs"] = true;
  World->Deeds.On<LiveEventsAsked>(
      [&calendar](Account&, const LiveEventsAsked& asked) { asked.Events.push_back(calendar); });
  Look([](Account& player) {
    player.Get<DailyLogins>().TotalDailyLoginCount = 3;
    player.Get<DailyLogins>().CollectedBigGiftsLoginCount = 1;
  });
  const auto progress = Ask(UpdateLoginCalendarSave_Request()).Save->CalendarProgressDict.at("legacy");
  EXPECT_EQ(progress.UncollectedSegmentIndexes, (std::vector{1, 2, 3})) << "with today's";
}

TEST_F(LoginCalendarTest, WhatIsLeftOfItWaitsInTheMailbox) {
  for (int day = 0; day < 2; day++) Progress(), Wait(1);
  const auto mails = [this] {
    size_t count = 0;
    Look([&](Account& player) {
      for (const auto& mail : player.Get<Mailbox>().Mails)
        count += mail->Content.Get<std::string>("title") == "IDS_CALENDAR_MAIL_TITLE";
    });
    return count;
  };
  Claim(0);
  ClaimAllOfOthers();
  EXPECT_EQ(mails(), 0u);
  Wait(7);
  Ask(UpdateLoginCalendarSave_Request());
  Ask(UpdateLoginCalendarSave_Request());
  EXPECT_EQ(mails(), 2u);
}

TEST_F(LoginCalendarTest, WhoCameByAWrongClockHasHisNextRewardTheNextDay) {
  Wait(3);
  Progress();
  Wait(-3);
  EXPECT_EQ(Progress().UncollectedSegmentIndexes, std::vector{0});
  Wait(1);
  EXPECT_EQ(Progress().UncollectedSegmentIndexes, (std::vector{0, 1}));
}

}  // namespace
}  // namespace Backend
