// A price in real money: the product that the device's store sells, and how purchases of it are counted.
#pragma once
#include "data/records/resources/resource_cost.h"

namespace Zal {

enum class TrackingProductCategoryEnum {
  NotAvailable,
  AutoRenewableSubscription,
  Bundle,
  Currency,
  Pass,
  ContextualOffer
};
EnumerationNames NamesOf(TrackingProductCategoryEnum);

enum class TrackingProductSubCategoryEnum {
  NotAvailable,
  AutoRenewableSubscription,
  Bundle,
  BundleAep,
  BundleCare,
  BundleEmote,
  BundleResources,
  Currency,
  CurrencySpecial,
  GuaranteedDna,
  LevelProgression,
  Pass
};
EnumerationNames NamesOf(TrackingProductSubCategoryEnum);

struct RealMoneyCost : CostData {
  std::string ProductId;
  TrackingProductCategoryEnum TrackingCategory = TrackingProductCategoryEnum::NotAvailable;
  TrackingProductSubCategoryEnum TrackingSubCategory = TrackingProductSubCategoryEnum::NotAvailable;
  std::string TrackingPackName;
  int64_t PriceInCent = 0;  // nobody sets it: the store sets that of the RealMoneyCostObject

  std::string GetCostString() const override { return GetPriceText(ProductId); }
  bool CanBuy() const override;
  bool IsValid() const override;

  // The store's price of a product, with signs that the game's fonts have.
  static std::string GetPriceText(const std::string& productId);

  void Describe(Fields& fields) override;
};

}  // namespace Zal
