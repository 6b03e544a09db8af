#include "backend/command_fixture.h"
#include "backend/player/resources.h"
#include "commands/purchase_gift/purchase_gift_messages.h"
#include "commands/store/payment_messages.h"

namespace Backend {
namespace {

using namespace Zal;

class PurchaseGiftTest : public CommandFixture {
 protected:
  void Pay() {
    RealMoneyPurchaseIntent_Request intent;
    intent.ProductKey = "gems_1";
    intent.StoreItemGuid = "store_gems_pouch";
    ASSERT_EQ(Ask(intent).Result, CommandResults::OK);
    RegisterPayment_Request payment;
    payment.ProductKey = intent.ProductKey;
    payment.TransactionId = std::to_string(++_payments);
    ASSERT_EQ(Ask(payment).Result, CommandResults::OK);
  }
  FtciSave Save() { return Ask(GetFtciSave_Request()).Save; }
  auto Collect(int32_t index) {
    CollectFtciGiftReward_Request request;
    request.GiftDataGuid = "first_purchase_gift";
    request.GiftRewardIndex = index;
    return Ask(request);
  }
  void Wait(double hours) { World->Clock.Advance(Orvex::TimeSpan::FromHours(hours)); }

  int _payments = 0;
};

using enum GiftRewardState;
using States = std::vector<GiftRewardState>;

TEST_F(PurchaseGiftTest, TheFirstPurchaseBringsAGiftThatOpensDayByDay) {
  EXPECT_FALSE(Save().Gift);
  Pay();
  EXPECT_EQ(Save().Gift->GiftRewardStates, (States{Unlocked, Locked, Locked}));
  EXPECT_GT(Save().LastGiftPurchasePriceInUsCents, 0);
  EXPECT_EQ(Collect(1).Result, CommandResults::CANT_COLLECT);
  EXPECT_EQ(Collect(0).Rewards.size(), 1u);
  EXPECT_EQ(Collect(0).Result, CommandResults::REWARD_ALREADY_COLLECTED);

  Wait(23.9);
  Pay();
  EXPECT_EQ(Save().Gift->GiftRewardStates, (States{Claimed, Locked, Locked}))
      << "another purchase changes nothing";
  Wait(0.2);
  EXPECT_EQ(Save().Gift->GiftRewardStates, (States{Claimed, Unlocked, Locked}));
  Wait(100);
  EXPECT_EQ(Save().Gift->GiftRewardStates, (States{Claimed, Unlocked, Unlocked}));
  Collect(2);
  EXPECT_FALSE(Collect(1).Save.Gift);
  EXPECT_EQ(Save().UnseenCompletedGiftDataGuid, "first_purchase_gift");
  Ask(SetFtciCompletedGiftSeen_Request());
  EXPECT_EQ(Save().UnseenCompletedGiftDataGuid, "");

  Pay();
  EXPECT_FALSE(Save().Gift) << "he has bought something lately";
  Wait(90 * 24);
  Pay();
  EXPECT_EQ(Save().Gift->GiftDataGuid, "next_purchase_gift");
}

TEST_F(PurchaseGiftTest, OneThatWasPaidForByAWrongClockOpensNoLater) {
  Wait(335 * 24);
  Pay();
  Wait(-335 * 24);
  EXPECT_EQ(Save().Gift->GiftRewardStates, (States{Unlocked, Locked, Locked}));
  Wait(24);
  EXPECT_EQ(Save().Gift->GiftRewardStates, (States{Unlocked, Unlocked, Locked}));
}

}  // namespace
}  // namespace Backend
