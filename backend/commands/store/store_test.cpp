/*
 * Plays a customer of the store: the tests send requests as a client would and check the answers
 * and the account. Ask sends a request, Look reads or changes the account directly, GoToEvent
 * brings an event to run, and the clock of World is moved by hand. StoreTest adds short forms for
 * buying, announcing a payment and paying. State adds up within a test, so later steps often need
 * the limit, timer or intent that an earlier one left.
 */
#include "backend/battle_pass/battle_pass.h"
#include "backend/command_fixture.h"
#include "backend/framework/login.h"
#include "backend/player/mailbox.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "base/values/units_of_time.h"
#include "commands/account/get_player_status.h"
#include "commands/framework/command_ids.h"
#include "commands/offers/offer_messages.h"
#include "commands/rewards/reward_factory.h"
#include "commands/rewards/reward_parameters.h"
#include "commands/rewards/webstore_purchases.h"
#include "commands/store/payment_messages.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/store/store_config.h"
#include "data/records/store/store_item_object.h"
#include "data/records/store/vip_offers.h"
#include "engine/core/contains.h"
#include "engine/files/full_disk.h"

namespace Backend {

using Orvex::MS_PER_DAY;
using Orvex::MS_PER_HOUR;
using Orvex::MS_PER_MINUTE;

namespace {

using namespace Zal;
using Type = SorvelResourceType;

class StoreTest : public CommandFixture {
 protected:
  // A day has just begun, so that no other one begins meanwhile.
  StoreTest() : CommandFixture({.Level = 12, .Fortune = Fortune::Rich}) {
    // Goes to the next midnight: at 15:00 it advances 9 hours, at midnight sharp a whole day.
    World->Clock.Advance(Orvex::TimeSpan::FromMilliseconds(MS_PER_DAY - World->Clock.Time() % MS_PER_DAY));
  }

  BuyStoreItem_Response Buy(const std::string& guid, bool hasWatchedAd = false) {
    BuyStoreItem_Request request;
    request.ItemId = guid;
    request.AdBonusAwarded = hasWatchedAd;
    // A new number for each call, so two purchases in a row are two operations and not a repeat.
    request.OperationUID = ++_operation;
    return Ask(request);
  }
  // For real money: first the player is about to buy, then he has paid.
  std::string Intend(const std::string& item, const std::string& product) {
    RealMoneyPurchaseIntent_Request intent;
    intent.ProductKey = product;
    intent.StoreItemGuid = item;
    return Ask(intent).Result;
  }
  std::string Pay(const std::string& item, const std::string& product) {
    RegisterPayment_Request payment;
    // Shares the counter with Buy, so payments made this way never repeat a transaction; a test of
    // repeats writes its own request.
    payment.TransactionId = std::to_string(++_operation);
    payment.ProductKey = product;
    payment.StoreItemGuid = item;
    return Ask(payment).Result;
  }
  int64_t Has(Type type) {
    int64_t amount = 0;
    Look([&](Account& player) { amount = player.Get<Resources>().Of(type); });
    return amount;
  }

  int64_t _operation = 0;
};

// The pouch costs 100 gems and brings 1000 coins. The same request goes out twice with number 7,
// and the balances show that it was carried out once.
TEST_F(StoreTest, CoinsCostGemsOnceForEachPurchase) {
  const int64_t gems = Has(Type::Hardcash), coins = Has(Type::Softcash);
  BuyStoreItem_Request request;
  request.ItemId = "store_coins_pouch";
  request.OperationUID = 7;
  const auto bought = Ask(request);
  EXPECT_EQ(bought.Result, CommandResults::OK);
  EXPECT_EQ(bought.StoreItemId, "store_coins_pouch");
  EXPECT_EQ(bought.Rewards.size(), 1u);
  EXPECT_EQ(Ask(request).Result, CommandResults::OPERATION_ALREADY_PROCESSED);
  EXPECT_EQ(Has(Type::Hardcash), gems - 100);
  EXPECT_EQ(Has(Type::Softcash), coins + 1000);

  // One gem less than the price, and the refusal has to leave all 99.
  Look([](Account& player) { player.Get<Resources>().Amounts[int32_t(Type::Hardcash)] = 99; });
  EXPECT_EQ(Buy("store_coins_pouch").Result, CommandResults::NOT_ENOUGH_RESOURCES);
  EXPECT_EQ(Has(Type::Hardcash), 99);
  // Not all are refused for the same reason: the first costs real money, and the second is sold on
  // another day.
  for (const char* const notForSale : {"store_gems_pouch", "store_guide_clutch", "nothing", ""})
    EXPECT_EQ(Buy(notForSale).Result, CommandResults::INVALID) << notForSale;
  // A fresh number is needed to get past the check for repeats, which comes before that of the
  // version.
  request.OperationUID = 8;
  request.OnlineOptionVersion = 1;
  EXPECT_EQ(Ask(request).Result, CommandResults::INVALID_OO_VERSION);
}

// What the records say can be paid and given, in a form that clients understand.
TEST_F(StoreTest, EverythingInItsSectionsCanBeBought) {
  std::vector<std::string> guids;
  Look([&](Account&) {
    for (const auto& section : DataManager::Instance().Data.StoreDefaultConfig->GetSectionList())
      for (const auto& link : section->StoreItems) {
        const auto item = StoreItemObject::Find(link.Guid);
        // Items for real money have no ResourceCost and are left to the payment tests.
        if (item->ItemCost->ResourceCost && item->ItemProduct) guids.push_back(link.Guid);
      }
  });
  // Without this an empty list would let the loop below pass with next to nothing checked.
  EXPECT_GT(guids.size(), 10u);
  guids.push_back("store_aep_attack_8");  // is offered on a creature's sheet
  for (const std::string& guid : guids) {
    // Refills before each purchase, so the prices of earlier ones can't make a later one fail.
    Look([](Account& player) {
      for (const Type type : {Type::Hardcash, Type::Softcash, Type::BrawlCoins})
        player.Get<Resources>().Amounts[int32_t(type)] = 100'000;
    });
    const auto bought = Buy(guid);
    EXPECT_EQ(bought.Result, CommandResults::OK) << guid;
    Look([&](Account&) {
      // The sizes differ if the factory leaves out a reward that it can't read.
      EXPECT_EQ(RewardFactory::CreateRewardsFrom(bought.Rewards).size(), bought.Rewards.size()) << guid;
    });
    EXPECT_FALSE(bought.Rewards.empty()) << guid;
  }
}

TEST_F(StoreTest, LimitsEndWithTheDayAndTimersWithTheirTime) {
  Look([](Account& player) { player.Get<Resources>().Amounts[int32_t(Type::BrawlCoins)] = 100'000; });
  BuyStoreItem_Response last;
  // Three purchases reach the limit, so the next one is the first refused.
  for (int i = 0; i < 3; i++) last = Buy("store_brawl_epic_dna");
  EXPECT_EQ(last.StoreItemsPurchaseLimit["store_brawl_epic_dna"].PurchaseCount, 3);
  EXPECT_EQ(Buy("store_brawl_epic_dna").Result, CommandResults::NO_PURCHASES_LEFT);

  const auto free = Buy("store_free_incubator");
  EXPECT_EQ(free.Result, CommandResults::OK);
  const int64_t end = free.UpdatedTimedStoreItem.at("store_free_incubator");
  // The timer is six hours long; the minute of tolerance allows for a clock that moves on between
  // the purchase and the check.
  EXPECT_NEAR(double(end - World->Clock.Time()), 6 * MS_PER_HOUR, MS_PER_MINUTE);
  EXPECT_EQ(Buy("store_free_incubator").Result, CommandResults::NOT_ENOUGH_RESOURCES) << "not yet";
  EXPECT_EQ(Ask(GetStoreItemsList_Request()).Save.TimedStoreItems.at("store_free_incubator"), end);

  // A day is longer than the six-hour timer and passes the daily reset, so both items are to be
  // had again.
  World->Clock.Advance(Orvex::TimeSpan::FromDays(1));
  EXPECT_TRUE(Ask(GetStoreItemsList_Request()).Save.StoreItemsPurchaseLimit.empty());
  EXPECT_EQ(Buy("store_brawl_epic_dna").Result, CommandResults::OK);
  EXPECT_EQ(Buy("store_free_incubator").Result, CommandResults::OK);
}

TEST_F(StoreTest, AnAdvertisementBringsItsRewardAlsoToAFullBag) {
  EXPECT_EQ(Buy("store_free_darts").Result, CommandResults::INVALID) << "only for an advertisement";
  EXPECT_EQ(Buy("store_coins_pouch", true).Result, CommandResults::INVALID) << "there is none for it";
  Look([](Account& player) {
    // Fills the darts to their gameplay maximum, so that any gain goes beyond it.
    const int32_t most =
        DataManager::Instance().GetResource<ResourceTypeData>(int32_t(Type::Dart))->GetGameplayMax();
    player.Get<Resources>().Amounts[int32_t(Type::Dart)] = most;
  });
  const int64_t darts = Has(Type::Dart);
  for (int i = 1; i <= 5; i++) {
    const auto seen = Buy("store_free_darts", true);
    EXPECT_GT(Has(Type::Dart), darts) << "nobody watches one for nothing";
    // The count goes up by one with each advertisement. With two hours between them the fifth is
    // watched eight hours after the first, still on the same day.
    EXPECT_EQ(seen.CurrentLimitCount, i);
    World->Clock.Advance(Orvex::TimeSpan::FromHours(2));
    if (i < 5) continue;
    EXPECT_EQ(seen.AdPlacementName, "FreeDartPlacement");
  }
}

TEST_F(StoreTest, OffersAreSoldWhileTheyRunAndUpToTheirLimit) {
  // GoToEvent returns the tracking ID, which is the GUID under which an offer is bought.
  const std::string offer = GoToEvent("Coin rush");
  const int64_t coins = Has(Type::Softcash);
  EXPECT_EQ(Buy(offer).Result, CommandResults::OK);
  const auto last = Buy(offer);
  EXPECT_EQ(last.SpecialOfferPurchases.Get<int64_t>(offer), 2);
  EXPECT_EQ(Buy(offer).Result, CommandResults::NO_PURCHASES_LEFT);
  EXPECT_EQ(Has(Type::Softcash), coins + 5000);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(2));
  // Once the event is over the offer isn't found at all, so the result is INVALID and no longer
  // NO_PURCHASES_LEFT.
  EXPECT_EQ(Buy(offer).Result, CommandResults::INVALID);
}

TEST_F(StoreTest, WhatOnlyOffersHaveIsSoldToWhoHasComeSoFar) {
  const auto reach = [this](int32_t level, int32_t arena) {
    Look([=](Account& player) {
      player.Get<Status>().Level = level, player.Get<Status>().UnlockedRewardArena = arena;
      player.Get<Resources>().Amounts[int32_t(Type::Hardcash)] = 10'000;
    });
  };
  reach(3, 2);
  for (const char* const ahead : {"offer_level_pack", "offer_level_clutch", "offer_arena_clutch"})
    EXPECT_EQ(Buy(ahead).Result, CommandResults::INVALID) << ahead;
  reach(10, 3);
  // The level clutch is sold twice in this test and the arena clutch once. The answer to the first
  // purchase already says 2, because the offer before it passed unused.
  EXPECT_EQ(Buy("offer_level_clutch").LastConditionalOfferPlayerLevelUp, 2) << "he let the first one go";
  EXPECT_EQ(Buy("offer_arena_clutch").Result, CommandResults::OK);
  EXPECT_EQ(Buy("offer_arena_clutch").Result, CommandResults::INVALID) << "only once";
  EXPECT_EQ(Buy("offer_level_clutch").Result, CommandResults::OK) << "this one comes again";
}

TEST_F(StoreTest, AnEventGivesABetterIncubatorAway) {
  const auto collect = [this] {
    return Buy("store_free_incubator").Rewards.at(0)->Get<std::string>(RewardParameters::RewardId);
  };
  GoToEvent("A better free clutch");
  EXPECT_EQ(collect(), "incubator_nest");
  // Has to outlast both the event and the six-hour timer that the first purchase started;
  // otherwise the second would be refused or bring the better incubator again.
  World->Clock.Advance(Orvex::TimeSpan::FromHours(25));
  EXPECT_EQ(collect(), "incubator_clutch");
}

TEST_F(StoreTest, APaymentBringsTheGoodsOnce) {
  const int64_t gems = Has(Type::Hardcash);
  const auto products = Ask(GetProductList_Request()).Products;
  for (const auto& product : products) EXPECT_GT(product.PriceInCent, 0) << product.ProductKey;
  Look([&](Account&) {
    // Looks through all item records, not just the sections: whatever costs real money needs a
    // product in the list that the client gets.
    for (const auto& [guid, item] : DataManager::Instance().Data.StoreItemData.Dictionary()) {
      const auto cost = StoreItemObject::Find(guid)->ItemCost;
      if (!cost || !cost->RealMoneyCost) continue;
      EXPECT_TRUE(Engine::Contains(products, cost->RealMoneyCost->ProductKey, &MoneyProduct::ProductKey))
          << guid;
    }
  });
  RealMoneyPurchaseIntent_Request intent;
  intent.ProductKey = "gems_1";
  // The wagon doesn't belong to gems_1, so the pair is refused; announcing the right pair succeeds
  // and gives nothing yet.
  intent.StoreItemGuid = "store_gems_wagon";
  EXPECT_EQ(Ask(intent).Result, CommandResults::INVALID) << "another product costs that";
  intent.StoreItemGuid = "store_gems_pouch";
  EXPECT_EQ(Ask(intent).Result, CommandResults::OK);
  EXPECT_EQ(Has(Type::Hardcash), gems);

  // Names no item, so the 250 gems have to follow from the product or the intent before it.
  RegisterPayment_Request payment;
  payment.TransactionId = "1";
  payment.ProductKey = "gems_1";
  EXPECT_EQ(Ask(payment).Result, CommandResults::OK);
  // The repeat brings no goods but a report of the first payment, for a client that never got its
  // answer. Once the client says that it has reported, the report is left out.
  const auto again = Ask(payment);
  EXPECT_EQ(again.Result, CommandResults::OPERATION_ALREADY_PROCESSED);
  ASSERT_TRUE(again.LostReport) << "the first answer may have been lost";
  EXPECT_EQ(again.LostReport->evt.front()->properties->Get<int64_t>("delta_hardcash"), 250);
  payment.IsReported = true;
  EXPECT_FALSE(Ask(payment).LostReport);
  payment.IsReported = false;
  // Another player who sends the same transaction is refused too, and isn't shown the report of
  // the one who paid.
  const auto bob = Join("bob");
  EXPECT_EQ(Ask(payment, bob).Result, CommandResults::OPERATION_ALREADY_PROCESSED) << "it was ann's";
  EXPECT_FALSE(Ask(payment, bob).LostReport);
  EXPECT_EQ(Has(Type::Hardcash), gems + 250);
  const auto deliveries = [this] {
    return std::ranges::count(Pushed["ann"], CommandIds::POST_TRANSACTION,
                              [](const auto& each) { return each.first; });
  };
  EXPECT_EQ(deliveries(), 1);

  // A late payment brings its 250 gems as well but is not pushed, so the count of deliveries stays
  // at 1.
  payment.TransactionId = "2";
  payment.IsLate = true;
  EXPECT_EQ(Ask(payment).Result, CommandResults::OK);
  EXPECT_EQ(Has(Type::Hardcash), gems + 500);
  EXPECT_EQ(deliveries(), 1) << "the main menu tells him";
  // Two payments of 199 cents each; the repeated ones aren't added.
  Look([](Account& player) { EXPECT_EQ(player.Get<Status>().TotalSpent, 398); });
  payment.TransactionId = "3";
  payment.ProductKey = "a castle";
  EXPECT_EQ(Ask(payment).Result, CommandResults::THIRD_PARTY_ERROR);
}

TEST_F(StoreTest, APaymentThatTakesAWhileBringsWhatItWasFor) {
  Look([](Account&) {
    const auto record = [](const char* guid) { return DataLink<StoreItemData>(guid).GetNoWarning(); };
    // Both items now have the same price and so the same product, which leaves the product key
    // unable to tell which one was meant.
    record("store_gems_sack")->ItemCost = record("store_gems_pouch")->ItemCost;
  });
  const int64_t gems = Has(Type::Hardcash);
  RegisterPayment_Request payment;
  payment.ProductKey = "gems_1";
  // The pouch is announced last, so a rule that took the newest intent would get the first payment
  // wrong.
  for (const char* const item : {"store_gems_sack", "store_gems_pouch"}) {
    RealMoneyPurchaseIntent_Request intent;
    intent.ProductKey = payment.ProductKey;
    intent.StoreItemGuid = item;
    ASSERT_EQ(Ask(intent).Result, CommandResults::OK);
  }
  payment.TransactionId = "1";
  payment.StoreItemGuid = "store_gems_sack";
  EXPECT_EQ(Ask(payment).StoreItemGuid, "store_gems_sack") << "though he has looked at the pouch since";
  payment.TransactionId = "2";
  // The wagon was never announced, so the name in the payment is not followed and the goods are
  // those of the intent that is left, the pouch.
  payment.StoreItemGuid = "store_gems_wagon";
  EXPECT_EQ(Ask(payment).StoreItemGuid, "store_gems_pouch") << "he never was about to buy the wagon";
  EXPECT_GT(Has(Type::Hardcash), gems);
}

TEST_F(StoreTest, ThePassOfTheSeasonIsSoldOnce) {
  GoToEvent("Battle pass");
  // An upgrade without the first pass is refused with the same result as a pass that he already
  // has.
  EXPECT_EQ(Intend("pass_grand_premium_upgrade", "pass_grand_upgrade"), CommandResults::NO_PURCHASES_LEFT);
  EXPECT_EQ(Intend("pass_premium", "pass_premium"), CommandResults::OK);
  EXPECT_EQ(Pay("pass_premium", "pass_premium"), CommandResults::OK);
  EXPECT_EQ(Intend("pass_premium", "pass_premium"), CommandResults::NO_PURCHASES_LEFT) << "he has it";
  Look([](Account& player) {
    EXPECT_TRUE(PassOf(player).PlayerOwnsPass);
    EXPECT_FALSE(PassOf(player).PlayerOwnsGrandPremiumPass);
    EXPECT_EQ(PassOf(player).CurrentStepIndex, 1);
  });
  EXPECT_EQ(Intend("pass_grand_premium_upgrade", "pass_grand_upgrade"), CommandResults::OK);
  EXPECT_EQ(Pay("pass_grand_premium_upgrade", "pass_grand_upgrade"), CommandResults::OK);
  Look([](Account& player) {
    EXPECT_TRUE(PassOf(player).PlayerOwnsGrandPremiumPass);
    EXPECT_EQ(PassOf(player).CurrentStepIndex, 2) << "its points";
  });
}

TEST_F(StoreTest, APassFromTheWebIsToldUntilItIsSeen) {
  GoToEvent("Battle pass");
  World->WebOrder = "pass_premium";
  {
    // Saving fails while the disk is full. The order must stay, as DeliverWebOrder clears it when
    // the save has succeeded, and the next request has to bring exactly one pass.
    const Engine::FullDisk full;
    EXPECT_ANY_THROW(Ask(GetWebstorePurchases_Request()));
  }
  const auto bought = Ask(GetWebstorePurchases_Request()).Purchases;
  ASSERT_EQ(bought->Passes.size(), 1u);
  const auto [id, item] = *bought->Passes.begin();
  EXPECT_EQ(item, "pass_premium");
  // The pass stays among the unseen rewards after the answer, under the same identifier, because
  // KeepPassUntilSeen was called for it.
  EXPECT_TRUE(Ask(GetMissedReward_Request()).Missed->Passes.contains(id)) << "the answer may be lost";
  World->Clock.Advance(Orvex::TimeSpan::FromDays(40));
  EXPECT_FALSE(Ask(GetMissedReward_Request()).Missed->Passes.contains(id)) << "its season is over";
}

TEST_F(StoreTest, AnOrderSaysWhenSomeOfItWaitsInTheMailbox) {
  const auto isInMailbox = [this] {
    World->WebOrder = "store_attack_reset";
    return !Ask(GetWebstorePurchases_Request()).Purchases->OrdersInMailbox.empty();
  };
  EXPECT_FALSE(isInMailbox());
  Look([](Account& player) {
    // At the inventory maximum there is no room for another token, so the mailbox grows and the
    // order is listed there.
    const auto token = DataLink<ResourceTypeData>("attack_reset").Get();
    player.Get<Resources>().Amounts[token->TypeId] = token->GetInventoryMax();
  });
  EXPECT_TRUE(isInMailbox());
}

TEST_F(StoreTest, AnOfferThatThePlayerHasSeenStaysForADayUnlessHeBuysIt) {
  ContextualOfferTriggered_Request seen;
  seen.ContextualOfferGuid = "offer_few_gems";
  auto offers = Ask(seen).Save;
  ASSERT_TRUE(offers);
  // ItemsInStore takes the time as a parameter, so the day passes without the clock being moved.
  Look([&offers](Account& player) {
    const int64_t now = player.World.Clock.Time();
    EXPECT_EQ(offers->ItemsInStore(now), std::vector<std::string>{"store_gems_pouch"});
    EXPECT_TRUE(offers->ItemsInStore(now + 25 * MS_PER_HOUR).empty());
    offers->TakeFromStore("store_gems_pouch");
    EXPECT_TRUE(offers->ItemsInStore(now).empty());
  });
}

// Somebody else has to pay first, and the player goes on meanwhile: what he can't use any more is paid out in gems.
TEST_F(StoreTest, NothingThatIsPaidIsLost) {
  GoToEvent("Battle pass");
  const auto gainFrom = [this](const char* item, const char* product) {
    const int64_t gems = Has(Type::Hardcash);
    EXPECT_EQ(Pay(item, product), CommandResults::OK) << item;
    return Has(Type::Hardcash) - gems;
  };
  // Both are announced while he has neither, as an intent for a pass he owns would be refused.
  EXPECT_EQ(Intend("pass_premium", "pass_premium"), CommandResults::OK);
  EXPECT_EQ(Intend("pass_grand_premium", "pass_grand"), CommandResults::OK);
  // The grand pass brings 550 gems. The premium pass paid after it has nothing to add, so its
  // worth comes as more than 1400 gems.
  EXPECT_EQ(gainFrom("pass_grand_premium", "pass_grand"), 550);
  EXPECT_GT(gainFrom("pass_premium", "pass_premium"), 1400) << "he has more than that already";
  Look([](Account& player) { EXPECT_TRUE(PassOf(player).PlayerOwnsGrandPremiumPass) << "still"; });
  RegisterPayment_Request payment;
  // A new transaction, so it is paid out again; the same one sent twice is a repeat that still has
  // to say IsWorth.
  payment.TransactionId = "once more";
  payment.StoreItemGuid = payment.ProductKey = "pass_premium";
  EXPECT_TRUE(Ask(payment).IsWorth) << "he is told why it is gems";
  EXPECT_TRUE(Ask(payment).IsWorth) << "also when the first answer was lost";
  World->WebOrder = "pass_premium";
  EXPECT_TRUE(Ask(GetWebstorePurchases_Request()).IsWorth) << "and in the web";

  const std::string offer = GoToEvent("Trail pack");
  EXPECT_EQ(Intend(offer, "trail_pack"), CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(80));
  payment.TransactionId = payment.StoreItemGuid = offer;
  payment.ProductKey = "trail_pack";
  const auto late = Ask(payment);
  EXPECT_EQ(late.StoreItemGuid, offer) << "though it was over long ago";
  EXPECT_FALSE(late.IsWorth);
}

TEST_F(StoreTest, TheGuideSellsItsOffersOnceAndOnTheirDays) {
  const int64_t coins = Has(Type::Softcash);
  // The darts cost 50 coins and can be had once. After that they are no longer on sale, so the
  // result is INVALID and not NO_PURCHASES_LEFT.
  EXPECT_EQ(Buy("store_guide_darts").Result, CommandResults::OK);
  EXPECT_EQ(Has(Type::Softcash), coins - 50);
  EXPECT_EQ(Buy("store_guide_darts").Result, CommandResults::INVALID);
  EXPECT_EQ(Buy("store_guide_clutch").Result, CommandResults::INVALID) << "on another day";
  World->Clock.Advance(Orvex::TimeSpan::FromDays(3));
  EXPECT_EQ(Buy("store_guide_clutch").Result, CommandResults::OK);
}

TEST_F(StoreTest, OnlyANewMembershipBringsDnaOnTop) {
  GiveBonusDNAReward_Request bonus;
  // Far more than is granted: the answer stays below 10000, so the client's number doesn't decide.
  bonus.Amount = 1'000'000;
  Look([&](Account&) {
    // Takes the DNA of some creature whose rarity the rules allow; the last match wins, and the
    // check below fails if there is none.
    const auto rules = GetConfiguration<DroneVIPUpsellConfig>();
    for (const auto& [_, species] : GetTable<CreatureStaticData>())
      if (rules->IsEligible(*species->Rarity()) && species->DnaResource())
        bonus.ResourceType = species->DnaResource()->TypeId;
  });
  ASSERT_NE(bonus.ResourceType, 0);
  EXPECT_EQ(Ask(bonus).Result, CommandResults::NO_REWARD);
  RegisterPayment_Request payment;
  payment.TransactionId = "member";
  payment.ProductKey = "com.orvex.tamrik2.subscription10_monthly";
  EXPECT_EQ(Ask(payment).Result, CommandResults::OK);
  const auto given = Ask(bonus);
  ASSERT_EQ(given.Rewards.size(), 1u);
  EXPECT_LT(given.Rewards[0]->Get<int64_t>(RewardParameters::RESOURCE_AMOUNT), 10'000);
  EXPECT_EQ(Ask(bonus).Result, CommandResults::NO_REWARD);
}

TEST_F(StoreTest, AMembershipLastsAMonthAndIsWelcomedOnce) {
  const std::string product = "com.orvex.tamrik2.subscription10_monthly";
  const auto buy = [&] {
    const std::string result = Intend("store_subscription", product);
    return result == CommandResults::OK ? Pay("store_subscription", product) : result;
  };
  const auto status = [this] { return Ask(GetPlayerStatus_Request()).PlayerStatus; };
  EXPECT_EQ(status()->CurrentSubscriptionType, 0);
  EXPECT_EQ(buy(), CommandResults::OK);
  EXPECT_EQ(status()->CurrentSubscriptionType, 1);
  EXPECT_EQ(buy(), CommandResults::INVALID) << "he is a member";
  const auto countMails = [this](const char* field, const std::string& value) {
    int64_t count = 0;
    Look([&](Account& player) {
      count = std::ranges::count_if(player.Get<Mailbox>().Mails, [&](const auto& mail) {
        return mail->Content.template Get<std::string>(field) == value;
      });
    });
    return count;
  };
  // These are steps, so he comes on days 26, 28 and 29: no mail on the first, one on the second,
  // and still one on the third.
  for (const int days : {26, 2, 1}) {
    World->Clock.Advance(Orvex::TimeSpan::FromDays(days));
    // Raises the deed by hand, as moving the clock alone brings nobody to the game.
    Look([](Account& player) { player.Did(PlayerCame()); });
    EXPECT_EQ(countMails("title", "IDS_VIP_ENDS_SOON_TITLE"), days == 26 ? 0 : 1) << "once, and in time";
  }
  Look([](Account&) { EXPECT_TRUE(RunningGame::Current().HasActiveSubscription()); });
  // Day 30.1, just past the month; from here the intent is accepted again.
  World->Clock.Advance(Orvex::TimeSpan::FromDays(1.1));
  EXPECT_EQ(status()->CurrentSubscriptionType, 0);
  EXPECT_EQ(buy(), CommandResults::OK);
  EXPECT_EQ(status()->NbTimesSubscribed, 2);
  EXPECT_EQ(countMails("uid", "FirstSubscriptionReward"), 1);
  // Skips the intent, which would be refused for a member. The 30 days are added to the running
  // ones, so he is a member on day 59 and no longer on day 60.1.
  EXPECT_EQ(Pay("store_subscription", product), CommandResults::OK) << "paid on another device";
  World->Clock.Advance(Orvex::TimeSpan::FromDays(59));
  EXPECT_EQ(status()->CurrentSubscriptionType, 1) << "two months";
  World->Clock.Advance(Orvex::TimeSpan::FromDays(1.1));
  EXPECT_EQ(status()->CurrentSubscriptionType, 0);
}

TEST_F(StoreTest, NobodyWaitsLongerBecauseTheClockWasWrong) {
  Look([](Account& player) { player.Get<Resources>().Amounts[int32_t(Type::BrawlCoins)] = 100'000; });
  // The purchases are made 335 days ahead. Back at the right time, the timer would run for 335
  // days and six hours and the used-up limit would last about as long, so both have to be dropped.
  World->Clock.Advance(Orvex::TimeSpan::FromDays(335));
  for (int i = 0; i < 3; i++) Buy("store_brawl_epic_dna");
  Buy("store_free_incubator");
  World->Clock.Advance(Orvex::TimeSpan::FromDays(-335));
  EXPECT_TRUE(Ask(GetStoreItemsList_Request()).Save.TimedStoreItems.empty());
  EXPECT_EQ(Buy("store_brawl_epic_dna").Result, CommandResults::OK);
  EXPECT_EQ(Buy("store_free_incubator").Result, CommandResults::OK);
}

}  // namespace
}  // namespace Backend
