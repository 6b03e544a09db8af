#include "backend/command_fixture.h"
#include "backend/framework/deeds.h"
#include "backend/framework/login.h"
#include "backend/goals/play_deeds.h"
#include "backend/package_with_events.h"
#include "backend/player/collectibles.h"
#include "backend/player/mailbox.h"
#include "backend/player/resources.h"
#include "backend/rewards/missed_rewards.h"
#include "commands/login_calendar/login_calendar_messages.h"
#include "commands/returning/returning_cheats.h"
#include "commands/session/welcome_back_bootstrap.h"
#include "commands/store/payment_messages.h"
#include "commands/store/store_messages.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "net/services/live_events.h"

namespace Backend {
namespace {

using namespace Zal;

class ReturningTest : public CommandFixture {
 protected:
  std::optional<WBReturnerPass> ComeBackAfter(int32_t days) {
    World->Clock.Advance(Orvex::TimeSpan::FromDays(days));
    Ask(WelcomeBackBootstrap_Request());
    return Pass();
  }
  std::optional<WBReturnerPass> Pass() { return Ask(GetWelcomeBackSave_Request()).Save->ReturnerPass; }
  std::string Collect(const std::string& track, int32_t step) {
    CollectReturnerPassReward_Request request;
    request.RewardTrackGuid = track;
    request.RewardIndex = step;
    return Ask(request).Result;
  }
  size_t CountMissed() {
    size_t count = 0;
    Look([&](Account& player) { count = player.Get<UnseenRewards>().Rewards.Ids().size(); });
    return count;
  }

  int64_t _operation = 0;
};

TEST_F(ReturningTest, WhoWasAwayForLongGetsAPassAndReachesItsStepsWithMissions) {
  EXPECT_FALSE(ComeBackAfter(0));
  EXPECT_FALSE(ComeBackAfter(13));
  const auto pass = ComeBackAfter(14);
  ASSERT_TRUE(pass);
  const std::string free = pass->FreeRewardTrackGuid, paid = pass->PaidRewardTrackGuid;
  EXPECT_EQ(Collect(free, 0), CommandResults::CANT_COLLECT);
  Look([](Account& player) {
    for (int32_t i = 0; i < 4; i++) player.Did(MissionClaimed{"missions_of_the_day"});
    player.Get<Resources>().Amounts[int32_t(SorvelResourceType::Hardcash)] = 50;
  });
  EXPECT_EQ(Pass()->CurrentStepIndex * 10 + Pass()->CurrentMissionPoints, 11);
  EXPECT_EQ(Ask(PurchaseReturnerPassStep_Request()).ReturnerPass->CurrentStepIndex, 2);
  EXPECT_EQ(Ask(PurchaseReturnerPassStep_Request()).Result, CommandResults::NOT_ENOUGH_RESOURCES);
  EXPECT_EQ(Collect(free, 1), CommandResults::OK);
  EXPECT_EQ(Collect(free, 1), CommandResults::OPERATION_ALREADY_PROCESSED);
  EXPECT_EQ(Collect(paid, 1), CommandResults::CANT_COLLECT);
  EXPECT_EQ(Collect("mission_reward", 0), CommandResults::INVALID);
  const size_t missed = CountMissed();
  World->Clock.Advance(Orvex::TimeSpan::FromDays(20));
  Look([](Account& player) { player.Did(PlayerCame()); });
  EXPECT_EQ(CountMissed(), missed + 1)
      << "the first step's is his all the same, also when his game stayed open";
  ComeBackAfter(0);
  EXPECT_EQ(CountMissed(), missed + 1) << "once";
  EXPECT_EQ(Collect(free, 0), CommandResults::INVALID) << "it is over, and the next one comes later";
  EXPECT_EQ(ComeBackAfter(60)->CurrentStepIndex, 0);
}

TEST_F(ReturningTest, DevelopersNeedNotWaitForDays) {
  Cheat_SetWBTimeDivider_Request seconds;
  seconds.TimeDivider = 1000;
  EXPECT_EQ(Ask(seconds).Result, CommandResults::FEATURE_DISABLED);
  World->IsForDevelopers = true;
  ComeBackAfter(0);
  EXPECT_EQ(Ask(seconds).Result, CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(14));
  Ask(WelcomeBackBootstrap_Request());
  ASSERT_TRUE(Pass());

  Cheat_AdjustReturnerPassProgress_Request more;
  more.StepValue = 2;
  more.PointsValue = -5;
  EXPECT_EQ(Ask(more).ReturnerPass->CurrentStepIndex, 2);
  EXPECT_EQ(Pass()->CurrentMissionPoints, 0);
  EXPECT_EQ(Collect(Pass()->FreeRewardTrackGuid, 1), CommandResults::OK);
  Cheat_SetPaidPassState_Request paid;
  paid.OwnsPass = true;
  EXPECT_TRUE(Ask(paid).ReturnerPass->PlayerOwnsPass);
  EXPECT_TRUE(Ask(Cheat_ResetReturnerPass_Request()).ReturnerPass->FreeRewardsCollected.empty());
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(14));
  EXPECT_EQ(Ask(more).Result, CommandResults::INVALID) << "it is over";
}

TEST_F(ReturningTest, TheGiftAndTheOffersAreForHimAloneAndForAWhile) {
  const auto buy = [this](const std::string& id) {
    BuyStoreItem_Request request;
    request.ItemId = id;
    request.OperationUID = ++_operation;
    return Ask(request).Result;
  };
  const auto eventsFor = [this](const Engine::Ptr<Session>& player) {
    OrvexNet::GlimraEventFilterRequest request;
    request.DateStart = World->Clock.Time();
    request.DateEnd = request.DateStart + 1;
    std::map<std::string, std::string> ids;
    for (const auto& event : Ask(request, player).Events) ids[event.Name] = event.TrackingId;
    return ids;
  };
  const auto other = Join("ben");
  ComeBackAfter(0);
  ComeBackAfter(90);
  const auto ids = eventsFor(Player);
  const std::string gift = ids.at("A gift for coming back"), coins = ids.at("Coins for those who come back");
  const auto features = Ask(GetWelcomeBackSave_Request()).Save->FeatureMap;
  EXPECT_TRUE(gift.ends_with(features.at(WelcomeBackSave::GIFT).QuenlowCampaignId));
  EXPECT_FALSE(eventsFor(other).contains("A gift for coming back"));
  EXPECT_EQ(buy(gift), CommandResults::OK);
  EXPECT_EQ(buy(gift), CommandResults::NO_PURCHASES_LEFT);
  EXPECT_EQ(buy(coins), CommandResults::OK);
  EXPECT_EQ(buy(coins), CommandResults::NOT_ENOUGH_RESOURCES) << "he has spent his gems";
  World->Clock.Advance(Orvex::TimeSpan::FromDays(8));
  EXPECT_EQ(buy(coins), CommandResults::INVALID) << "it is over";
}

TEST_F(ReturningTest, ThePaidTrackIsSoldWhileThePassRuns) {
  RealMoneyPurchaseIntent_Request intent;
  intent.ProductKey = "returner_pass";
  intent.StoreItemGuid = "store_returner_pass";
  EXPECT_EQ(Ask(intent).Result, CommandResults::INVALID) << "there is no pass";
  ComeBackAfter(0);
  ComeBackAfter(90);
  EXPECT_EQ(Ask(intent).Result, CommandResults::OK);
  RegisterPayment_Request payment;
  payment.ProductKey = intent.ProductKey;
  payment.TransactionId = "1";
  EXPECT_EQ(Ask(payment).Result, CommandResults::OK);
  EXPECT_TRUE(Pass()->PlayerOwnsPass);
  EXPECT_EQ(Ask(intent).Result, CommandResults::NO_PURCHASES_LEFT);
  Ask(PurchaseReturnerPassStep_Request());
  EXPECT_EQ(Collect(Pass()->PaidRewardTrackGuid, 0), CommandResults::OK);
  Look([](Account& player) {
    player.Get<Collectibles>().Add("stormshale_skin");
    for (int32_t i = 0; i < 25; i++) player.Did(MissionClaimed{"missions_of_the_day"});
  });
  EXPECT_EQ(Collect(Pass()->PaidRewardTrackGuid, 5), CommandResults::OK)
      << "he has the skin, and gets gems for it";

  const auto gems = [this] {
    int64_t amount = 0;
    Look([&](Account& player) { amount = player.Get<Resources>().Of(SorvelResourceType::Hardcash); });
    return amount;
  };
  for (const int32_t daysLater : {0, 15}) {
    World->Clock.Advance(Orvex::TimeSpan::FromDays(daysLater));
    const int64_t before = gems();
    payment.TransactionId = std::to_string(2 + daysLater);
    EXPECT_EQ(Ask(payment).Result, CommandResults::OK) << "paid twice, or too late";
    EXPECT_GT(gems(), before + 600) << daysLater;
  }
}

TEST_F(ReturningTest, WhatHeLeavesOfHisOwnCalendarComesByMailAlsoWhenHeIsWelcomedAgain) {
  const auto comeAfter = [this](int32_t days) {
    Player = nullptr;
    World->Clock.Advance(Orvex::TimeSpan::FromDays(days));
    Player = Join("ann");
    Look([](Account& player) { player.Did(PlayerCame()); });
    Ask(WelcomeBackBootstrap_Request());
    return Ask(UpdateLoginCalendarSave_Request()).Save->CalendarProgressDict;
  };
  const auto countMails = [this] {
    size_t count = 0;
    Look([&count](Account& player) {
      for (const auto& mail : player.Get<Mailbox>().Mails)
        count += mail->Content.Get<std::string>("title") == "IDS_CALENDAR_MAIL_TITLE";
    });
    return count;
  };
  comeAfter(0), comeAfter(30);
  const auto former = comeAfter(1);
  const size_t before = countMails();
  const auto present = comeAfter(20);
  size_t left = 0;
  for (const auto& [id, progress] : former)
    if (!present.contains(id)) left += progress.UncollectedSegmentIndexes.size();
  EXPECT_EQ(countMails() - before, left);
}

TEST_F(ReturningTest, AnEventBringsAnotherPass) {
  const PackageWithEvents package({R"({
    "name": "Another pass", "type": "9B224CF9-D392-4359-AEBF-68930A333F86",
    "welcomes": "wbrp", "afterHours": 0, "lastsHours": 336,
    "data": {
      "frt": {"rt": "returner_paid_track"}, "prt": {"rt": "returner_free_track"},
      "rpp": {
        "iid": "another_pass", "name": "IDS_STORE_RETURNER_PASS",
        "cost": {"ct": "r", "rc": {"qt": "f", "fqv": 100, "rd": "gems"}},
        "prd": {"pt": "res", "resp": {"a": 5000, "ro": "coins"}}
      }
    }})"});
  const Engine::TemporaryFolder folder;
  const auto world = Engine::New<Backend::World>(folder, package, 1);
  world->NewPlayers = {.Fortune = Fortune::Rich, .HasTeam = false};
  const auto player = Engine::New<Session>(world, [](const auto&...) {});
  world->Act([&] { player->LogIn(LogInWith(*world, {Claim::VISITOR, "eve", "key"})); });
  Ask(WelcomeBackBootstrap_Request(), player);
  world->Clock.Advance(Orvex::TimeSpan::FromDays(90));
  Ask(WelcomeBackBootstrap_Request(), player);
  const auto pass = [&] { return *Ask(GetWelcomeBackSave_Request(), player).Save->ReturnerPass; };
  EXPECT_EQ(pass().FreeRewardTrackGuid, "returner_paid_track");
  EXPECT_EQ(pass().PaidRewardTrackGuid, "returner_free_track");
  BuyStoreItem_Request request;
  request.ItemId = "another_pass";
  request.OperationUID = 1;
  EXPECT_TRUE(Ask(request, player).IsWelcomeBackReturnerPass);
  EXPECT_TRUE(pass().PlayerOwnsPass);
}

}  // namespace
}  // namespace Backend
