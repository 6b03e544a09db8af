#include "data/records/store/store_item_data.h"

#include "data/framework/assets_manager.h"
#include "data/records/resources/resource_kinds.h"

namespace Zal {

// Authored data and live events have names of their own.
EnumerationNames NamesOf(StoreItemVisibility) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "Everyone"},     {1, "NonVIP"},  {2, "VIPOnly"},
                                                      {3, "NeverBeenVIP"}, {0, "e"},       {1, "nvip"},
                                                      {2, "vip"},          {3, "nevervip"}};
  return NAMES;
}

EnumerationNames NamesOf(StoreItemTemplateType) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "Normal"},
                                                      {1, "BigSubscription"},
                                                      {2, "DetailedSubscription"},
                                                      {3, "Gift"},
                                                      {4, "WelcomeBackExclusiveOffer"},
                                                      {5, "WelcomeBackExclusiveOfferFree"},
                                                      {6, "WelcomeBackPaidReturnerPass"},
                                                      {7, "GrowthGuideOffer"},
                                                      {0, "n"},
                                                      {1, "b"},
                                                      {2, "d"},
                                                      {3, "g"},
                                                      {4, "wbo"},
                                                      {5, "wbf"},
                                                      {6, "wbrp"},
                                                      {7, "ggo"}};
  return NAMES;
}

EnumerationNames NamesOf(SubscriptionType) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "None"}, {1, "Regular"}, {2, "FreeTrial"},
                                                      {0, "n"},    {1, "f"},       {2, "t"}};
  return NAMES;
}

void AdPlacementStoreData::Describe(Fields& fields) {
  fields("iapi", IsAdPlacementItem);
  fields("apn", AdPlacementName);
  fields("apk", AdPlacementKey);
  fields("apbr", AdPlacementBonusReward);
  fields("fbsi", FallbackStoreItem);
}

void StoreItemData::Describe(Fields& fields) {
  fields("id", ItemId);
  fields("name", Name);
  fields("iconn", IconName);
  fields("icon", ItemIcon);
  fields("slvl", ShowItemLevel);
  fields("vis", Visibility);
  fields("subit", TemplateType);
  fields("subt", Subscription);
  fields("cost", ItemCost);
  fields("prd", ItemProduct);
  fields("fcuo", ForPlayerLevelUpConditionalUpsellOffer);
  fields("prtosl", PriceToSlash);
  fields("apsd", AdPlacementData);
}

void TimedStoreItemData::Describe(Fields& fields) {
  fields("timer", CountdownInMilliseconds);
  StoreItemData::Describe(fields);
}

Colour StoreItemData::GetResourceColor() const {
  const auto product = ItemProduct.As<ResourceProduct>();
  return GetCurrencyColor(product ? product->ResourceData.GetNoWarning() : nullptr);
}

std::string StoreItemData::FindGuid(std::string_view itemId) {
  for (const auto& [guid, item] : GetTable<StoreItemData>()) {
    if (item->ItemId == itemId) return guid;
  }
  return "";
}

Colour GetCurrencyColor(const Ptr<ResourceTypeData>& resource) {
  const auto currency = resource.As<CurrencyResourceData>();
  return currency ? currency->Color : Colour{1, 1, 1, 1};
}

}  // namespace Zal
