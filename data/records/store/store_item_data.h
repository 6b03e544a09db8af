// What the store sells: what it costs, what it gives and how it is shown.
#pragma once
#include "data/records/store/product_data.h"
#include "data/records/store/real_money_cost.h"

namespace Zal {

enum class StoreItemVisibility { Everyone, NonVIP, VIPOnly, NeverBeenVIP };
EnumerationNames NamesOf(StoreItemVisibility);

enum class StoreItemTemplateType {
  Normal,
  BigSubscription,
  DetailedSubscription,
  Gift,
  WelcomeBackExclusiveOffer,
  WelcomeBackFreeOffer,
  WelcomeBackReturnerPass,
  GrowthGuideOffer
};
EnumerationNames NamesOf(StoreItemTemplateType);
// Items of these templates need no price.
constexpr bool IsFree(StoreItemTemplateType type) {
  return type == StoreItemTemplateType::Gift || type == StoreItemTemplateType::WelcomeBackFreeOffer;
}

enum class SubscriptionType : int32_t { None, Regular, FreeTrial };
EnumerationNames NamesOf(SubscriptionType);

// An advertisement for which the item gives something, or something better. Its price has to be paid all the same.
struct AdPlacementStoreData : Record {
  bool IsAdPlacementItem = false;
  std::string AdPlacementName;
  std::string AdPlacementKey;  // under which the player's views of the day are counted
  Ptr<ProductData> AdPlacementBonusReward;
  DataLink<StoreItemData> FallbackStoreItem;  // shown when there is no advertisement

  void Describe(Fields& fields) override;
};

struct StoreItemData : Record {
  std::string ItemId;
  std::string Name;
  std::string IconName;  // a path on the content network
  ImageLink ItemIcon;
  bool ShowItemLevel = false;
  StoreItemVisibility Visibility = StoreItemVisibility::Everyone;
  StoreItemTemplateType TemplateType = StoreItemTemplateType::Normal;
  SubscriptionType Subscription = SubscriptionType::None;
  Ptr<CostData> ItemCost;
  Ptr<ProductData> ItemProduct;
  bool ForPlayerLevelUpConditionalUpsellOffer = false;
  Ptr<CostData> PriceToSlash;  // the former price, shown struck through
  Ptr<AdPlacementStoreData> AdPlacementData;

  std::optional<AssetIdentifier> GetIconIdentifier() const { return ItemIcon.GetNoWarning(); }
  // White, unless the item gives a currency.
  Colour GetResourceColor() const;
  // Of the first item with this id; empty when there is none.
  static std::string FindGuid(std::string_view itemId);

  void Describe(Fields& fields) override;
};
using StoreItemDataWrapper = AuthoredObjectWrapper<StoreItemData>;

struct TimedStoreItemData : StoreItemData {
  int64_t CountdownInMilliseconds = 0;
  bool IsTimerStarted = false;  // not part of the data

  void Describe(Fields& fields) override;
};
using TimedStoreItemDataWrapper = AuthoredObjectWrapper<TimedStoreItemData>;

// The colour of a currency; white for every other resource, and for none.
Colour GetCurrencyColor(const Ptr<ResourceTypeData>& resource);

}  // namespace Zal
