#include "backend/battle_pass/battle_pass.h"

#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "backend/framework/deeds.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "backend/rewards/missed_rewards.h"
#include "commands/battle_pass/battle_pass_messages.h"
#include "commands/store/payment_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/single_rewards.h"

namespace Backend {
namespace {

using namespace Zal;
using Orvex::TimeSpan;

class BattlePassTest : public CommandFixture {
 protected:
  BattlePassTest() : CommandFixture({.Level = 5}) { GoToEvent("Battle pass"); }

  BattlePassSave Save() { return *Ask(GetBattlePassSave_Request()).Save; }
  void Earn(int64_t points) {
    Look([points](Account& player) {
      Payout(player).Give(DataLink<RewardData>("reward_pass_xp").Get(), points);
    });
  }
  std::string Collect(int32_t step, PassTrack track = PassTrack::Free) {
    CollectBattlePassReward_Request request;
    request.RewardIndex = step;
    request.RewardTrack = track;
    return Ask(request).Result;
  }
  std::string Buy(int32_t steps) {
    PurchaseBattlePassStep_Request request;
    request.StepPurchaseAmount = steps;
    return Ask(request).Result;
  }
  int64_t Amount(SorvelResourceType type) {
    int64_t amount = 0;
    Look([&](Account& player) { amount = player.Get<Resources>().Of(int32_t(type)); });
    return amount;
  }
  std::vector<std::string> Missed() {
    std::vector<std::string> ids;
    Look([&](Account& player) { ids = player.Get<UnseenRewards>().Rewards.Ids(); });
    return ids;
  }
};

TEST_F(BattlePassTest, PointsLeadFromStepToStep) {
  int64_t steps = 0;
  World->Deeds.On<PassStepReached>([&](Account&, const PassStepReached& deed) { steps += deed.Steps; });
  EXPECT_EQ(Save().CurrentStepIndex, 1) << "the first step is a gift";
  Earn(99);
  EXPECT_EQ(Save().Experience, 99);
  Earn(1 + 100 + 30);
  EXPECT_EQ(Save().CurrentStepIndex, 3);
  EXPECT_EQ(Save().Experience, 30);
  EXPECT_EQ(steps, 2);
  Earn(1'000'000);
  EXPECT_EQ(Save().CurrentStepIndex, 18);
}

TEST_F(BattlePassTest, PointsCountFromTheLevelThatOpensThePass) {
  for (const int32_t level : {3, 4}) {
    Look([level](Account& player) { player.Get<Status>().SetLevel(level); });
    Earn(10);
    EXPECT_EQ(Save().Experience, level == 4 ? 10 : 0);
  }
}

TEST_F(BattlePassTest, EachRewardIsPaidOnce) {
  const int64_t coins = Amount(SorvelResourceType::Softcash);
  EXPECT_EQ(Collect(0), CommandResults::OK);
  EXPECT_EQ(Amount(SorvelResourceType::Softcash), coins + 150);
  const struct {
    int32_t Step;
    PassTrack Track;
    const char* Result;
  } REFUSED[] = {{0, PassTrack::Free, CommandResults::OPERATION_ALREADY_PROCESSED},
                 {1, PassTrack::Free, CommandResults::CANT_COLLECT},
                 {0, PassTrack::Paid, CommandResults::CANT_COLLECT},
                 {15, PassTrack::Paid, CommandResults::INVALID},
                 {-1, PassTrack::Free, CommandResults::INVALID},
                 {99, PassTrack::Free, CommandResults::INVALID}};
  for (const auto& [step, track, result] : REFUSED) EXPECT_EQ(Collect(step, track), result) << step;
  Look([](Account& player) { PassOf(player).PlayerOwnsPass = true; });
  EXPECT_EQ(Collect(0, PassTrack::Paid), CommandResults::OK);
  EXPECT_EQ(Amount(SorvelResourceType::Softcash), coins + 650);
}

TEST_F(BattlePassTest, StepsArePaidWithGemsButForTheBonus) {
  EXPECT_EQ(Buy(1), CommandResults::NOT_ENOUGH_RESOURCES);
  Look([](Account& player) {
    player.Get<Resources>().Amounts[int32_t(SorvelResourceType::Hardcash)] = 10'000;
  });
  for (const int32_t refused : {0, -1, 15, 2'000'000'000}) EXPECT_EQ(Buy(refused), CommandResults::INVALID);
  EXPECT_EQ(Buy(2), CommandResults::OK);
  EXPECT_EQ(Amount(SorvelResourceType::Hardcash), 10'000 - 300);
  EXPECT_EQ(Save().CurrentStepIndex, 3);
  PurchaseBattlePassStep_Request order;
  order.StepPurchaseAmount = 1;
  order.OperationUID = 7;
  for (const char* const time : {"first", "the answer was lost"}) {
    EXPECT_EQ(Ask(order).Save->CurrentStepIndex, 4) << time;
    EXPECT_EQ(Save().CurrentStepIndex, 4) << time;
    EXPECT_EQ(Amount(SorvelResourceType::Hardcash), 10'000 - 450) << time;
  }
  EXPECT_EQ(Buy(11), CommandResults::OK);
  EXPECT_EQ(Buy(1), CommandResults::INVALID);
}

TEST_F(BattlePassTest, WhatThePaidTrackBringsFillsTheWholeInventory) {
  constexpr int32_t FOOD = 191, STEP = 2;
  int64_t most = 0;
  const auto held = [this] {
    int64_t amount = 0;
    Look([&](Account& player) { amount = player.Get<Resources>().Of(FOOD); });
    return amount;
  };
  Look([&](Account& player) {
    PassOf(player).PlayerOwnsPass = true;
    PassOf(player).CurrentStepIndex = STEP + 1;
    most = DataManager::Instance().GetResource<ResourceTypeData>(FOOD)->GetGameplayMax();
    player.Get<Resources>().Amounts[FOOD] = most;
  });
  EXPECT_EQ(Collect(STEP, PassTrack::Paid), CommandResults::OK);
  EXPECT_EQ(held(), most + 25);
}

TEST_F(BattlePassTest, EachSeasonHasAnotherTreasureAndWhatHeHasAlreadyCountsAsCollected) {
  constexpr int32_t STEP = 8;
  std::map<std::string, std::string> results;
  for (int i = 0; i < 4; i++) {
    std::string treasure;
    Look([&](Account& player) {
      const auto reward = RunningSeason(player.World)->GetReward(STEP, int32_t(PassTrack::Paid));
      treasure = reward->DevName;
      Payout(player).Give(reward);
      PassOf(player).PlayerOwnsPass = true;
      PassOf(player).CurrentStepIndex = STEP + 1;
    });
    results[treasure] = Collect(STEP, PassTrack::Paid);
    World->Clock.Advance(TimeSpan::FromDays(28));
  }
  EXPECT_THAT(results, testing::UnorderedElementsAre(std::pair("emote_ghost", CommandResults::CANT_COLLECT),
                                                     std::pair("emote_roar", CommandResults::CANT_COLLECT),
                                                     std::pair("emote_like", CommandResults::CANT_COLLECT),
                                                     std::pair("stormshale_skin", CommandResults::OK)))
      << "gems take the place of a skin";
}

TEST_F(BattlePassTest, AClockThatWasWrongForAWhileCostsNoPass) {
  Look([](Account& player) { PassOf(player).PlayerOwnsPass = true; });
  Earn(200);
  Collect(0);
  World->Clock.Advance(TimeSpan::FromDays(335));
  EXPECT_FALSE(Save().PlayerOwnsPass);
  const size_t before = Missed().size();
  World->Clock.Advance(TimeSpan::FromDays(-335));
  EXPECT_TRUE(Save().PlayerOwnsPass);
  EXPECT_EQ(Save().CurrentStepIndex, 3);
  EXPECT_EQ(Collect(2), CommandResults::OPERATION_ALREADY_PROCESSED)
      << "he got it when the season seemed over";
  EXPECT_EQ(Missed().size(), before + 1) << "the first step of the other season";
}

TEST_F(BattlePassTest, WhatIsBoughtForOneSeasonDoesntGoToTheNext) {
  Look([](Account& player) {
    player.Get<Resources>().Amounts[int32_t(SorvelResourceType::Hardcash)] = 10'000;
    PassOf(player).PlayerOwnsPass = true;
  });
  PurchaseBattlePassStep_Request steps;
  Look([&](Account& player) { steps.Season = PassOf(player).Season; });
  steps.StepPurchaseAmount = 1;
  steps.OperationUID = 1;
  EXPECT_EQ(Ask(steps).Result, CommandResults::OK);
  RealMoneyPurchaseIntent_Request upgrade;
  upgrade.ProductKey = "pass_grand_upgrade";
  upgrade.StoreItemGuid = "pass_grand_premium_upgrade";
  EXPECT_EQ(Ask(upgrade).Result, CommandResults::OK);
  World->Clock.Advance(TimeSpan::FromDays(28));
  steps.OperationUID = 2;
  EXPECT_EQ(Ask(steps).Result, CommandResults::BATTLE_PASS_OVER);
  const int64_t gems = Amount(SorvelResourceType::Hardcash);
  RegisterPayment_Request payment;
  payment.ProductKey = upgrade.ProductKey;
  payment.TransactionId = "1";
  EXPECT_EQ(Ask(payment).Result, CommandResults::OK);
  EXPECT_FALSE(Save().PlayerOwnsPass);
  EXPECT_GT(Amount(SorvelResourceType::Hardcash), gems + 500) << "he gets what it is worth";
}

TEST_F(BattlePassTest, WhatWasLeftIsHisWhenTheSeasonHasEnded) {
  Earn(200);
  Collect(0);
  World->Clock.Advance(TimeSpan::FromHours(600));
  Earn(100);
  EXPECT_EQ(Save().CurrentStepIndex, 3) << "points don't count in the grace period";
  EXPECT_EQ(Collect(1), CommandResults::OK);
  RealMoneyPurchaseIntent_Request late;
  late.ProductKey = late.StoreItemGuid = "pass_premium";
  EXPECT_EQ(Ask(late).Result, CommandResults::OK) << "what he has reached has a second reward";
  const size_t before = Missed().size();
  World->Clock.Advance(TimeSpan::FromHours(72));
  const BattlePassSave next = *Ask(SetupBattlePass_Request()).Save;
  EXPECT_EQ(next.CurrentStepIndex, 1);
  EXPECT_TRUE(next.FreeRewardsCollected.empty());
  EXPECT_EQ(Missed().size(), before + 1) << "the third step's";
  Ask(SetupBattlePass_Request());
  EXPECT_EQ(Missed().size(), before + 1);
}

}  // namespace
}  // namespace Backend
