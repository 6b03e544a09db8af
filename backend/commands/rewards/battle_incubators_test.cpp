// Incubators, from the victory to what they hold.
#include "backend/battle_fixture.h"
#include "backend/player/resources.h"
#include "commands/battle_incubators/battle_incubator_messages.h"
#include "commands/battle_incubators/battle_incubator_util.h"
#include "commands/battle_incubators/daily_incubator_messages.h"
#include "commands/store/advertisement_messages.h"
#include "data/records/store/ads_configuration.h"

namespace Backend {
namespace {

using namespace Zal;
using State = BattleIncubator::State;
using DailyState = DailyBattleIncubator::State;

// Each test starts with a player of level 12. Requests go through Ask as a client would send them,
// while Look reaches into the account itself, for balances that no request here could set.
class BattleIncubatorsTest : public BattleFixture {
 protected:
  BattleIncubatorsTest() : BattleFixture({.Level = 12}) {}

  std::vector<Ptr<BattleIncubator>> List() {
    return Ask(BattleIncubatorList_Request()).Incubators.BattleIncubatorList;
  }
  // Reading, unlocking and opening differ only in the type of the request, so the caller names
  // that type and the answer's type follows from it.
  template <class Request>
  typename Request::ResponseType Change(int64_t id) {
    Request request;
    request.IncubatorId = id;
    return Ask(request);
  }
  int64_t Gems() {
    int64_t gems = 0;
    Look([&gems](Account& player) { gems = player.Get<Resources>().Of(SorvelResourceType::Hardcash); });
    return gems;
  }
  // Overwrites the balance instead of adding to it, so that a test can stand at exactly the price
  // or one gem below.
  void SetGems(int64_t gems) {
    Look([gems](Account& player) {
      player.Get<Resources>().Amounts[static_cast<int32_t>(SorvelResourceType::Hardcash)] = gems;
    });
  }
};

TEST_F(BattleIncubatorsTest, AWonOneTakesItsTimeAndIsOpened) {
  // The last argument decides the fight: a defeat brings no incubator, each of the two victories
  // after it brings one.
  Fight("pc2", nullptr, false);
  EXPECT_TRUE(List().empty());
  Fight("pc2", nullptr, true);
  Fight("pc2", nullptr, true);
  ASSERT_EQ(List().size(), 2u);
  // A copy, so that the id and the duration stay at hand after the incubator has changed and gone.
  const BattleIncubator first = *List()[0];
  EXPECT_EQ(first.IncubatorState(), State::New);
  EXPECT_EQ(first.MatchArenaLevel, 1);
  // Reading takes it from New to Locked and unlocking from Locked to Unlocked. The time runs only
  // from there.
  EXPECT_EQ(Change<ReadBattleIncubator_Request>(first.IncubatorId).Incubator->IncubatorState(),
            State::Locked);
  EXPECT_EQ(Change<UnlockBattleIncubator_Request>(first.IncubatorId).Incubator->IncubatorState(),
            State::Unlocked);
  EXPECT_EQ(Change<UnlockBattleIncubator_Request>(List()[1]->IncubatorId).Result,
            CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE)
      << "one at a time";

  // IncubatingTime counts seconds. Once all of it has passed the state is OpenReady, with no
  // request needed to bring that about.
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(static_cast<double>(first.IncubatingTime)));
  EXPECT_EQ(List()[0]->IncubatorState(), State::OpenReady);
  const int64_t gems = Gems();
  const auto opened = Change<OpenBattleIncubator_Request>(first.IncubatorId);
  EXPECT_EQ(opened.Result, CommandResults::OK);
  EXPECT_FALSE(opened.Rewards.empty());
  // At least as many gems, not equally many, since the rewards may hold gems themselves.
  EXPECT_GE(Gems(), gems) << "it costs nothing now";
  // The opened one is gone and the second is still there. Asking for the same id again is refused,
  // so its rewards can't be had twice.
  EXPECT_EQ(List().size(), 1u);
  EXPECT_EQ(Change<OpenBattleIncubator_Request>(first.IncubatorId).Result,
            CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE);
}

TEST_F(BattleIncubatorsTest, OpeningItEarlierCostsWhatTheClientShows) {
  Fight("pc2", nullptr, true);
  const int64_t id = List().at(0)->IncubatorId;
  Change<UnlockBattleIncubator_Request>(id);
  // Some time must have passed, so that the price is taken from what is left and not from the
  // whole duration.
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(100));
  const int64_t left = List()[0]->SecondsLeft(World->Clock.Time());
  int64_t price = 0;
  Look([&](Account&) { price = BattleIncubatorUtil::PriceToOpen(left, nullptr)->GetValue(0); });
  ASSERT_GT(price, 0);
  // One gem too few must leave the incubator untouched, since the same id is opened for the full
  // price below.
  SetGems(price - 1);
  EXPECT_EQ(Change<OpenBattleIncubator_Request>(id).Result, CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE);
  OpenBattleIncubator_Request cheap;
  cheap.IncubatorId = id;
  cheap.PvPIncubatorCostReductionEvent = "long_over";
  // The gems are still one short here, yet the answer names the event: a bad event is refused
  // before the lack of gems is.
  EXPECT_EQ(Ask(cheap).Result, CommandResults::ERROR_WITH_EVENT);
  SetGems(price);
  const auto opened = Change<OpenBattleIncubator_Request>(id);
  EXPECT_EQ(opened.Result, CommandResults::OK);
  ASSERT_EQ(opened.ModifiedResources.size(), 1u);
  // Having exactly the price is enough and leaves 0. The answer tells the new balance, not the
  // difference.
  EXPECT_EQ(opened.ModifiedResources[0].ResourceAmount, 0);
}

TEST_F(BattleIncubatorsTest, AdvertisementsShortenItsTimeAndEndTheLastOfIt) {
  Fight("pc2", nullptr, true);
  const int64_t id = List().at(0)->IncubatorId;
  UpdateAdLimit_Request watched;
  watched.AdPlacementName = AdPlacementName::BATTLE_INCUBATOR;
  // The key ties the advertisement to one incubator and is its id as text.
  watched.AdPlacementKey = std::to_string(id);
  EXPECT_EQ(Ask(watched).Result, CommandResults::INVALID) << "it hasn't begun";
  const int64_t all = Change<UnlockBattleIncubator_Request>(id).Incubator->IncubatingTime;
  const auto shorter = Ask(watched);
  EXPECT_EQ(shorter.CurrentLimitCount, 1) << "what was refused doesn't count";
  // One advertisement takes off 900 seconds, but never more than there are: of 3600 seconds 2700
  // are left, of 600 none.
  EXPECT_EQ(shorter.Incubators->at(0)->SecondsLeft(World->Clock.Time()), std::max<int64_t>(all - 900, 0));
  // Leaves the 900 seconds that one more advertisement covers. With 3600 in all, 2700 were left,
  // the clock moves on by 1800, and 900 remain.
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(double(std::max<int64_t>(all - 2 * 900, 0))));
  // Without gems, only SkipCost can be what opens it.
  SetGems(0);
  OpenBattleIncubator_Request open;
  open.IncubatorId = id;
  open.SkipCost = true;
  EXPECT_EQ(Ask(open).Result, CommandResults::OK);
}

TEST_F(BattleIncubatorsTest, WithoutAFreePlaceThePlayerIsToldSo) {
  // The victory that takes the last free slot still reports no full slots. The flag comes with the
  // next one, which adds nothing to the list.
  for (int32_t i = 0; i < BattleIncubatorSave::SLOT_COUNT; ++i)
    EXPECT_FALSE(Fight("pc2", nullptr, true)->MatchRewards.at(0)->IsSlotsFull);
  EXPECT_TRUE(Fight("pc2", nullptr, true)->MatchRewards.at(0)->IsSlotsFull);
  EXPECT_EQ(std::ssize(List()), BattleIncubatorSave::SLOT_COUNT);
}

TEST_F(BattleIncubatorsTest, TheOneOfTheDayPaysOnceADay) {
  // Both ask anew at each call, so that every check sees the state after the latest step.
  const auto current = [this] { return Ask(GetDailyBattleIncubatorList_Request()).DailyIncubatorList.at(0); };
  const auto open = [this] { return Ask(OpenDailyBattleIncubator_Request()); };
  EXPECT_EQ(current()->CollectingState(), DailyState::New);
  EXPECT_EQ(Ask(ReadDailyBattleIncubator_Request()).DailyIncubatorList.at(0)->CollectingState(),
            DailyState::PointCollect);
  // It has been read but has no points yet, so there is nothing to open.
  EXPECT_EQ(open().Result, CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE);
  World->IsForDevelopers = true;
  SetDailyBattleIncubator_Request fill;
  // Sets the points by request instead of fighting for them. The world is put into developer mode
  // first.
  fill.Points = 1000;
  Ask(fill);
  const auto opened = open();
  EXPECT_FALSE(opened.Rewards.empty());
  EXPECT_EQ(opened.DailyIncubatorList.at(0)->CollectingState(), DailyState::Cooldown);
  EXPECT_EQ(open().Result, CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE);
  // A day later it starts over: New again, with the points back at 0.
  World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  EXPECT_EQ(current()->CollectingState(), DailyState::New);
  EXPECT_EQ(current()->CurrentPoints, 0);
}

// Both incubators are started while the clock is 335 days ahead, and then the clock is put right.
// Taken literally, the start would lie in the future, and one of 3 hours would need 335 days and 3
// hours.
TEST_F(BattleIncubatorsTest, WhatBeganByAWrongClockTakesNoLonger) {
  World->IsForDevelopers = true;
  Fight("pc2", nullptr, true);
  const BattleIncubator won = *List().at(0);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(335));
  Change<UnlockBattleIncubator_Request>(won.IncubatorId);
  SetDailyBattleIncubator_Request fill;
  fill.Points = 1000;
  Ask(fill);
  Ask(OpenDailyBattleIncubator_Request());
  World->Clock.Advance(Orvex::TimeSpan::FromDays(-335));
  // The time left is held to the full duration, as though it had been unlocked just now.
  EXPECT_EQ(List()[0]->SecondsLeft(World->Clock.Time()), won.IncubatingTime);
  const auto ofTheDay = [this] {
    return Ask(GetDailyBattleIncubatorList_Request()).DailyIncubatorList.at(0);
  };
  EXPECT_EQ(ofTheDay()->CollectingState(), DailyState::Cooldown);
  // One day is enough for both: the won one is ready and the daily one has left its cooldown,
  // although it was opened at a time that is still far ahead.
  World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  EXPECT_EQ(List()[0]->IncubatorState(), State::OpenReady);
  EXPECT_EQ(ofTheDay()->CollectingState(), DailyState::New);
}

}  // namespace
}  // namespace Backend
