#include <gmock/gmock.h>

#include "base/liveops/serialization_parser.h"
#include "core/logging/log_handler.h"
#include "data/framework/live_ops_links.h"
#include "data/framework/memory_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/store/conditional_upsell_data.h"
#include "data/records/store/contextual_offer_data.h"
#include "data/records/store/store_item_object.h"
#include "data/records/store/vip_offers.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;

class StoreTest : public testing::Test {
 protected:
  StoreTest() {
    const auto remember = [this](const std::string&, const std::string& text) { _messages.push_back(text); };
    _listeners.Add(LogHandler::OnLogError, remember);
    _listeners.Add(LogHandler::OnLogWarning, remember);
    const auto coins = _data.Add("coins", New<CurrencyResourceData>());
    coins->TypeId = 2;
    coins->FontSpriteIndex = 7;
    coins->Color = {1, 0.5f, 0, 1};
  }
  std::vector<std::string> TakeMessages() { return std::exchange(_messages, {}); }

  MemoryData _data{RegisterAbilityRecords, RegisterBattleRecords,   RegisterCreatureRecords,
                   RegisterMapRecords,     RegisterResourceRecords, RegisterStoreRecords};
  std::vector<std::string> _messages;
  Engine::Listeners _listeners;
};

TEST_F(StoreTest, APriceInAResourceHasOneAmount) {
  ResourceCostObject cost;
  cost.ResourceTypeData.Guid = "coins";
  cost.RangeQuantityMinValue = 5;
  cost.RangeQuantityMaxValue = 6;
  EXPECT_THAT(cost.GetValue(0), testing::AnyOf(5, 6));
  EXPECT_TRUE(cost.IsValid("Item"));
  cost.RangeQuantityMaxValue = 5;
  EXPECT_EQ(cost.GetValue(0), 0);
  EXPECT_FALSE(cost.IsValid("Item"));
  cost.PlayerLevelQuantityValue = New<PlayerLevelQuantityObject>();
  cost.PlayerLevelQuantityValue->PlayerLevelQuantityList = {1, 2, 3, 4};
  EXPECT_EQ(cost.GetValue(9), 4);
  _data.Level = 2;
  EXPECT_EQ(cost.GetValue(0), 2);
  EXPECT_TRUE(cost.IsValid("Item"));
  cost.FixedQuantityValue = 8;
  EXPECT_EQ(cost.GetValue(0), 8);
  EXPECT_FALSE(cost.IsValid("Item"));
  EXPECT_THAT(_messages,
              ElementsAre(HasSubstr("doesn't contain any valid"), HasSubstr("more than 1 quantity")));
}

TEST_F(StoreTest, APriceReadsAsPlayersKnowIt) {
  CostObject cost;
  EXPECT_EQ(cost.GetCostString(), "");
  EXPECT_FALSE(cost.CanBuy());
  cost.ResourceCost = New<ResourceCostObject>();
  cost.ResourceCost->ResourceTypeData.Guid = "coins";
  EXPECT_EQ(cost.GetCostString(), "IDS_COLLECT");
  cost.IsAd = true;
  EXPECT_EQ(cost.GetCostString(), "IDS_WATCH_SPRITE");
  cost.ResourceCost->FixedQuantityValue = 30;
  EXPECT_EQ(cost.GetCostString(), "<sprite=7> 30 ");
  EXPECT_FALSE(cost.CanBuy());
  _data.Amounts[2] = 30;
  EXPECT_TRUE(cost.CanBuy());

  cost.RealMoneyCost = New<RealMoneyCostObject>();
  EXPECT_FALSE(cost.IsValid("Item"));
  EXPECT_THAT(TakeMessages(), ElementsAre(HasSubstr("contains both"), HasSubstr("invalid ProductKey")));
  cost.ResourceCost = nullptr;
  cost.RealMoneyCost->ProductKey = "pack";
  _data.Prices["pack"] = "￥120 ₴";
  EXPECT_EQ(cost.GetCostString(), "¥120 UAH");
  EXPECT_FALSE(cost.CanBuy()) << "its price isn't known yet";
  cost.RealMoneyCost->PriceInCent = 99;
  EXPECT_TRUE(cost.CanBuy());
  _data.PurchasesAllowed = false;
  EXPECT_FALSE(cost.CanBuy());
}

TEST_F(StoreTest, AuthoredItemsAreConverted) {
  const auto item = _data
                        .AddText<StoreItemData>("item", R"({"id":"pack", "name":"IDS_PACK", "vis":"VIPOnly",
    "subit":"WelcomeBackExclusiveOfferFree", "cost":{"$type":"ReaMoCo, x","pid":"key","tc":"Bundle"},
    "prtosl":{"$type":"ResCo, x","rt":{"guid":"coins"},"a":{"$type":"Ra, x","min":1,"max":2}},
    "prd":{"$type":"ResPr, x","rt":{"guid":"coins"},"a":5}, "apsd":{"apn":"ad"}})")
                        .Get();
  ASSERT_TRUE(item);
  const auto object = StoreItemObject::ConvertToStoreItemObject(item);
  EXPECT_EQ(object->ItemGUID, "pack") << "its record isn't in the store's table";
  EXPECT_EQ(object->Visibility, StoreItemVisibility::VIPOnly);
  EXPECT_EQ(object->ItemCost->RealMoneyCost->ProductKey, "key");
  EXPECT_EQ(object->PriceToSlash->ResourceCost->RangeQuantityMaxValue, 2);
  EXPECT_EQ(object->AdStoreObject->AdPlacementName, "ad");
  EXPECT_EQ(object->GetResourceColor(), (Colour{1, 0.5f, 0, 1}));
  EXPECT_TRUE(object->IsWelcomeBackOffer());
  EXPECT_TRUE(object->IsValid("Item"));
  EXPECT_THAT(TakeMessages(), ElementsAre(EndsWith("productData is null")))
      << "the advertisement has no bonus";

  _data.Add("table", New<StoreItemData>(*item));
  item->ItemProduct = nullptr;
  EXPECT_EQ(StoreItemObject::ConvertToStoreItemObject(item)->ItemGUID, "table");
  EXPECT_EQ(TakeMessages().size(), 1u) << "an item with an advertisement needs no product";
  item->AdPlacementData = nullptr;
  EXPECT_EQ(StoreItemObject::ConvertToStoreItemObject(item)->ItemProduct, nullptr);
  EXPECT_THAT(TakeMessages(), ElementsAre(EndsWith("productData is null")));
}

TEST_F(StoreTest, LiveEventsBringItems) {
  RegisterLiveOpsLinks();
  const auto reward = _data.Add("reward", New<RewardCollectibleData>());
  reward->CollectibleData.Guid = "badge";
  const auto item = New<StoreItemObject>();
  Orvex::SerializationParser::FromJsonOverwrite(Orvex::JsonValue::Parse(R"({"iid":"gift", "vis":"nvip",
    "subit":"g", "prd":{"pt":"rew","rewp":{"rd":"reward:RewardCollectibleDataWrapper"}},
    "cost":{"ct":"r","rc":{"qt":"f","fqv":3,"rd":"coins:CurrencyResourceDataWrapper"}}})"),
                                                *item);
  EXPECT_EQ(item->Visibility, StoreItemVisibility::NonVIP);
  EXPECT_EQ(item->ItemCost->ResourceCost->GetResourceTypeData()->TypeId, 2);
  EXPECT_EQ(StoreItemObject::GetCollectibleItem(item), reward);
  EXPECT_FALSE(StoreItemObject::ContainsAllOwnedCollectibles(item));
  _data.Collectibles = {"badge"};
  EXPECT_TRUE(StoreItemObject::ContainsAllOwnedCollectibles(item));
  EXPECT_THAT(TakeMessages(), IsEmpty());

  Orvex::SerializationParser::FromJsonOverwrite(
      Orvex::JsonValue::Parse(R"({"prd":{"rewp":{"rd":"reward:Unheard"}},"cost":null})"), *item);
  EXPECT_TRUE(item->ItemProduct->RewardProduct->RewardData.IsEmpty());
  EXPECT_EQ(TakeMessages().size(), 1u);
  EXPECT_FALSE(item->IsValid("Gift"));
  EXPECT_THAT(TakeMessages(), ElementsAre("Gift has an invalid ItemGUID.",
                                          "Gift has a null RewardData inside the RewardProductObject."))
      << "a gift needs no price";
}

TEST_F(StoreTest, AContextualOfferReportsWhatContradictsItself) {
  _data.Add("rare", New<RarityStaticData>());
  _data.Add("rex", New<CreatureStaticData>());
  _data.Add("item", New<StoreItemData>());
  ContextualOfferData offer;
  offer.DebugName = "Rex";
  offer.Rewards.emplace_back("item");
  EXPECT_TRUE(offer.IsValid("offer"));
  offer.IsEnabled = false;
  EXPECT_FALSE(offer.IsValid("offer"));
  EXPECT_THAT(TakeMessages(), IsEmpty());

  offer.Rewards = {DataLink<StoreItemData>(), DataLink<StoreItemData>()};
  const auto lab = offer.Trigger.As<CreatureLabTriggerData>();
  lab->CreatureRarity.Guid = "rare";
  lab->CreatureWhitelist = lab->CreatureBlacklist = {DataLink<CreatureStaticData>("rex")};
  EXPECT_FALSE(offer.IsValid("offer"));
  EXPECT_THAT(TakeMessages(), ElementsAre(HasSubstr("null reward"), HasSubstr("null reward"),
                                          HasSubstr("CreatureRarity"), HasSubstr("CreatureBlackList")));
}

TEST_F(StoreTest, TheBonusOfSubscribersGrowsWithTheLevel) {
  const auto rarity = _data.Add("rare", New<RarityStaticData>());
  rarity->DevName = "Rare";
  DroneVIPUpsellConfig config;
  for (const int levels : {1, 3}) {
    BonusDNARarity& bonus = config.DNAByLevelList.emplace_back();
    bonus.Rarity.Guid = "rare";
    bonus.DNAByLevel.resize(static_cast<size_t>(levels));
    bonus.DNAByLevel.back().BonusDNA = levels * 10;
  }
  EXPECT_EQ(config.GetBonusDNA(*rarity), 10);
  _data.Level = 3;
  EXPECT_EQ(config.GetBonusDNA(*rarity), 30);
  EXPECT_THAT(TakeMessages(), IsEmpty());
  _data.Level = 4;
  EXPECT_EQ(config.GetBonusDNA(*rarity), 0);
  EXPECT_EQ(TakeMessages().size(), 1u);
  EXPECT_FALSE(config.IsEligible(*rarity));
  config.EligibleRarities.emplace_back("rare");
  EXPECT_TRUE(config.IsEligible(*rarity));
}

TEST_F(StoreTest, AnUpsellKeepsItsTintOnTheWayToThePopup) {
  EXPECT_EQ(ConditionalUpsellRawData().GetTintColor(), (Colour{0, 0, 0, 0}));
  ConditionalUpsellData data;
  data.TintColor = {1, 0.25f, 0, 1};
  EXPECT_EQ(ConditionalUpsellRawData(data).GetTintColor(), data.TintColor);
}

}  // namespace
}  // namespace Zal
