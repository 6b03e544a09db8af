#include "backend/command_fixture.h"
#include "backend/player/map_objects.h"
#include "backend/player/resources.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "commands/map/supply_drop_messages.h"
#include "data/records/map/map_object_feature.h"

namespace Backend {

using namespace Zal;

class SupplyDropsTest : public CommandFixture {
 protected:
  CollectSupplyDrop_Response Collect(int64_t timer, const std::string& event = "") {
    CollectSupplyDrop_Request request;
    request.TimerId = timer;
    request.ConfigurationId = "map_supply_drop_supplies";
    request.DistanceState = "s";
    if (!event.empty()) request.EventTrackingId = event;
    return Ask(request);
  }
};

TEST_F(SupplyDropsTest, ADropPaysOnceUntilItsTimeHasCome) {
  const auto first = Collect(5);
  EXPECT_EQ(first.Result, CommandResults::OK);
  EXPECT_FALSE(first.Rewards.empty());
  ASSERT_TRUE(first.ClickedSupplyDrop);
  EXPECT_EQ(first.ClickedSupplyDrop->NextInteractionTime - first.ClickedSupplyDrop->LastInteractionTime,
            15 * Orvex::SECONDS_PER_MINUTE);

  const auto tooSoon = Collect(5);
  EXPECT_EQ(tooSoon.Result, CommandResults::OPERATION_ALREADY_PROCESSED);
  EXPECT_TRUE(tooSoon.Rewards.empty());
  EXPECT_EQ(tooSoon.ClickedSupplyDrop->LastInteractionTime, first.ClickedSupplyDrop->LastInteractionTime);
  EXPECT_EQ(Collect(6).Result, CommandResults::OK) << "each has its own clock";

  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(15));
  EXPECT_EQ(Collect(5).Result, CommandResults::OK);

  ResetCooldownSupplyDrop_Request reset;
  reset.TimerId = 5;
  EXPECT_EQ(Ask(reset).Result, CommandResults::OK);
  EXPECT_EQ(Collect(5, "fair").Interaction->Amount, 1);
  EXPECT_EQ(Ask(reset).Result, CommandResults::OPERATION_ALREADY_PROCESSED) << "a wait is spared once";

  const auto known = Ask(GetSupplyDrop_Request());
  EXPECT_EQ(known.MapObjectTimer.size(), 2u);
  ASSERT_EQ(known.MapObjectInteractions.size(), 1u);
  EXPECT_EQ(known.MapObjectInteractions.front()->Id, "fair");
}

TEST_F(SupplyDropsTest, WhoStandsCloseGetsMore) {
  Look([](Account&) {
    const auto supplies = DataLink<MapObjectFeatureBase>("map_supply_drop_supplies").Get();
    const auto drop = supplies.As<DefaultSupplyDropFeature>();
    drop->ShortRangeModificationPercentage = 100;
    drop->LongRangeModificationPercentage = -50;
  });
  const auto dartsFrom = [this](int64_t timer, const char* distance) {
    static constexpr auto DART = static_cast<int32_t>(SorvelResourceType::Dart);
    Look([](Account& player) { player.Get<Resources>().Amounts[DART] = 0; });
    CollectSupplyDrop_Request request;
    request.TimerId = timer;
    request.ConfigurationId = "map_supply_drop_supplies";
    request.DistanceState = distance;
    EXPECT_EQ(Ask(request).Result, CommandResults::OK);
    int64_t darts = 0;
    Look([&darts](Account& player) { darts = player.Get<Resources>().Of(DART); });
    return darts;
  };
  EXPECT_GE(dartsFrom(5, "s"), 40) << "twice the 20 that it holds at least";
  EXPECT_LE(dartsFrom(6, "l"), 18) << "half the 35 that it holds at most";
}

TEST_F(SupplyDropsTest, AnEventsChestsOpenAsOftenAsTheEventAllows) {
  const std::string event = GoToEvent("Treasure hunt");
  CollectSupplyDrop_Request request;
  request.ConfigurationId = "treasure_hunt_supplies";
  request.DistanceState = "s";
  EXPECT_EQ(Ask(request).Result, CommandResults::INPUT_INVALID) << "of which event?";
  request.EventTrackingId = event;
  for (request.TimerId = 1; request.TimerId <= 5; request.TimerId++)
    EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  const auto refused = Ask(request);
  EXPECT_EQ(refused.Result, CommandResults::INTERACTIONS_CAP_EXCEEDED);
  ASSERT_TRUE(refused.Interaction) << "the game may have counted fewer";
  EXPECT_EQ(refused.Interaction->Id, event);
  EXPECT_EQ(refused.Interaction->Amount, 5);
}

TEST_F(SupplyDropsTest, ADayHasOnlySoManyDarts) {
  static constexpr auto DART = static_cast<int32_t>(SorvelResourceType::Dart);
  int64_t timer = 0, most = 0;
  const auto openMany = [&] {
    for (int i = 0; i < 60; i++) {
      // He spends them at once.
      Look([](Account& player) { player.Get<Resources>().Amounts[DART] = 0; });
      const auto today = Collect(++timer).DailyLimitsSave;
      ASSERT_TRUE(today);
      most = today->MapObjectDailyLimit.GetCurrentAmount("supply_drop_cap", DART);
    }
  };
  openMany();
  EXPECT_EQ(most, 1000);
  Look([](Account& player) { EXPECT_EQ(player.Get<Resources>().Of(DART), 0) << "there are none left"; });
  for (int i = 0; i < 5; i++)
    EXPECT_FALSE(Collect(++timer).Rewards.empty()) << "nobody goes away with nothing";
  World->Clock.Advance(Orvex::TimeSpan::FromDays(1));
  const auto tomorrow = Collect(++timer).DailyLimitsSave;
  EXPECT_LT(tomorrow->MapObjectDailyLimit.GetCurrentAmount("supply_drop_cap", DART), 100);
}

TEST_F(SupplyDropsTest, NobodyFindsDropsWithoutEnd) {
  int opened = 0;
  for (int64_t timer = 1; timer <= 400; timer++) opened += Collect(timer).Result == CommandResults::OK;
  EXPECT_EQ(opened, 300);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(1));
  EXPECT_EQ(Collect(1).Result, CommandResults::OK);
  Look([](Account& player) {
    MapObjects& objects = player.Get<MapObjects>();
    for (int64_t timer = 0; timer < 3000; timer++) objects.TimerOf(timer).LastInteractionTime = timer;
    EXPECT_EQ(objects.Timers.size(), 2000u);
    EXPECT_TRUE(objects.Timers.Contains(2999)) << "the oldest ones are forgotten";
  });
}

TEST_F(SupplyDropsTest, WhatIsNoSupplyDropOrOutOfReachStaysClosed) {
  CollectSupplyDrop_Request request;
  request.TimerId = 5;
  request.DistanceState = "s";
  request.ConfigurationId = "map_supply_drop_video";
  EXPECT_EQ(Ask(request).Result, CommandResults::INPUT_INVALID);
  request.ConfigurationId = "map_supply_drop_supplies";
  request.DistanceState = "o";
  EXPECT_EQ(Ask(request).Result, CommandResults::INPUT_INVALID);
  Look([](Account& player) { EXPECT_TRUE(player.Get<MapObjects>().Timers.empty()); });
}

TEST_F(SupplyDropsTest, DevelopersSeeWhatWasDrawn) {
  EXPECT_EQ(Collect(5).RewardHistory, "");
  World->IsForDevelopers = true;
  const std::string history = Collect(6).RewardHistory;
  const std::vector<std::string> ways = Orvex::Split(history, ',');
  ASSERT_EQ(ways.size(), 2u) << history;
  EXPECT_THAT(ways[0], testing::Not(testing::HasSubstr("-"))) << "darts come in any case";
  EXPECT_TRUE(ways[1].starts_with("draw_rare_find-")) << history;
}

TEST_F(SupplyDropsTest, ADropThatWasOpenedByAWrongClockOpensAgain) {
  World->Clock.Advance(Orvex::TimeSpan::FromDays(335));
  Collect(5);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(-335));
  EXPECT_LE(Ask(GetSupplyDrop_Request()).MapObjectTimer.at(0)->NextInteractionTime,
            World->Clock.Time() / 1000 + 15 * Orvex::SECONDS_PER_MINUTE);
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(15));
  EXPECT_EQ(Collect(5).Result, CommandResults::OK);
}

}  // namespace Backend
