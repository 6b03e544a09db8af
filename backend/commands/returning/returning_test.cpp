#include "backend/command_fixture.h"
#include "backend/deeds.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/resources.h"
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
    request.RewardTrackGuid = track, request.RewardIndex = step;
    return Ask(request).Result;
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
  ComeBackAfter(20);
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
  more.StepValue = 2, more.PointsValue = -5;
  EXPECT_EQ(Ask(more).ReturnerPass->CurrentStepIndex, 2);
  EXPECT_EQ(Pass()->CurrentMissionPoints, 0);
  EXPECT_EQ(Collect(Pass()->FreeRewardTrackGuid, 1), CommandResults::OK);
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
    request.DateStart = World->Clock.Time(), request.DateEnd = request.DateStart + 1;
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
  intent.ProductKey = "returner_pass", intent.StoreItemGuid = "store_returner_pass";
  EXPECT_EQ(Ask(intent).Result, CommandResults::INVALID) << "there is no pass";
  ComeBackAfter(0);
  ComeBackAfter(90);
  EXPECT_EQ(Ask(intent).Result, CommandResults::OK);
  RegisterPayment_Request payment;
  payment.ProductKey = intent.ProductKey, payment.TransactionId = "1";
  EXPECT_EQ(Ask(payment).Result, CommandResults::OK);
  EXPECT_TRUE(Pass()->PlayerOwnsPass);
  EXPECT_EQ(Ask(intent).Result, CommandResults::NO_PURCHASES_LEFT);
  Ask(PurchaseReturnerPassStep_Request());
  EXPECT_EQ(Collect(Pass()->PaidRewardTrackGuid, 0), CommandResults::OK);
}

}  // namespace
}  // namespace Backend
