// Prices as live events carry them. The store works with these alone: authored prices are converted.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/resources/player_level_quantity_object.h"
#include "data/records/resources/quantity.h"
#include "data/records/store/real_money_cost.h"

namespace Zal {

// Which part of a price an editor fills in. The parts themselves tell the rest.
enum class CostType { RealMoney, Resource };
EnumerationNames NamesOf(CostType);

struct RealMoneyCostObject : Orvex::GlimraObject {
  std::string ProductKey;
  TrackingProductCategoryEnum TrackingCategory = TrackingProductCategoryEnum::NotAvailable;
  TrackingProductSubCategoryEnum TrackingSubCategory = TrackingProductSubCategoryEnum::NotAvailable;
  std::string TrackingPackName;
  int64_t PriceInCent = 0;  // the store sets it

  bool IsValid(const std::string& errorPrefix) const;
  static Ptr<RealMoneyCostObject> ConvertRealMoneyCostToRealMoneyCostObject(const Ptr<RealMoneyCost>& cost);

  void Describe(Fields& fields) override;
};

// One of the three amounts is set.
struct ResourceCostObject : Orvex::GlimraObject, IResourceCost {
  Zal::QuantityType QuantityType = Zal::QuantityType::Fixed;  // the amount that an editor fills in
  int32_t FixedQuantityValue = 0;
  int32_t RangeQuantityMinValue = 0;
  int32_t RangeQuantityMaxValue = 0;
  Ptr<PlayerLevelQuantityObject> PlayerLevelQuantityValue;
  DataLink<Zal::ResourceTypeData> ResourceTypeData;

  bool IsValid(const std::string& errorPrefix) const override;
  Ptr<Zal::ResourceTypeData> GetResourceTypeData() const override { return ResourceTypeData.GetNoWarning(); }
  int32_t GetValue(int32_t level) const override;
  static Ptr<ResourceCostObject> ConvertResourceCostToResourceCostObject(const Ptr<ResourceCost>& cost);

  void Describe(Fields& fields) override;

 private:
  int32_t CountQuantities(bool isByLevelValid) const;
};

// A price in real money or in a resource.
struct CostObject : Orvex::GlimraObject {
  Zal::CostType CostType = Zal::CostType::RealMoney;
  Ptr<RealMoneyCostObject> RealMoneyCost;
  Ptr<ResourceCostObject> ResourceCost;
  bool IsAd = false;  // paid by watching an advertisement; only a test sets it

  bool HasCost() const { return RealMoneyCost || ResourceCost; }
  bool IsValid(const std::string& errorPrefix) const;
  // The store knows the product and its price, or the price is in a resource.
  bool IsPurchaseValid() const;
  bool CanBuy() const;
  std::string GetCostString() const;
  // None for none, and for a kind of price that live events don't have.
  static Ptr<CostObject> ConvertCostDataToCostObject(const Ptr<CostData>& cost);

  void Describe(Fields& fields) override;
};

}  // namespace Zal
