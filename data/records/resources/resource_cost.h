// What something costs: a resource or, for store items, real money.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct CostData : Record {
  // The price as players read it.
  virtual std::string GetCostString() const { return ""; }
  virtual bool CanBuy() const { return true; }
  virtual bool IsValid() const { return true; }

 protected:
  CostData() = default;
};

// What every price in a resource answers, in authored data and in live events alike. A level below 1 is the
// player's current one; where prices depend on a creature's rarity, the level stands for that (RarityCost).
struct IResourceCost {
  virtual ~IResourceCost() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual Ptr<ResourceTypeData> GetResourceTypeData() const = 0;
  virtual int32_t GetValue(int32_t level) const = 0;

  bool CanBuy(int32_t level = 0) const { return GetMissingAmount(level) <= 0; }
  // Below 0 when the player holds more than the price.
  int64_t GetMissingAmount(int32_t level = 0) const;
  // The resource's icon and the amount; an invitation to collect when it is free.
  std::string GetCostString(int32_t level = 0) const;
};

struct ResourceCost : CostData, IResourceCost {
  DataLink<ResourceTypeData> ResourceData;
  Ptr<Quantity> Amount;

  using CostData::IsValid;
  // A price needs its resource.
  bool IsValid(const std::string& errorPrefix) const override;
  Ptr<ResourceTypeData> GetResourceTypeData() const override { return ResourceData.Get(); }
  int32_t GetValue(int32_t level) const override;
  bool CanBuy() const override { return CanBuy(0); }
  bool CanBuy(int32_t level) const { return IResourceCost::CanBuy(level); }
  std::string GetCostString() const override { return GetCostString(0); }
  std::string GetCostString(int32_t level) const { return IResourceCost::GetCostString(level); }

  // One new price for each resource, in the order in which the resources come up.
  static std::vector<Ptr<ResourceCost>> MergeResourceCosts(const std::vector<Ptr<ResourceCost>>& costs);
  // The prices in these resources, or in all others. Resources are given by the backend's ids.
  static std::vector<Ptr<ResourceCost>> IncludeResourceCostType(std::vector<Ptr<ResourceCost>> costs,
                                                                const std::vector<int32_t>& typeIds);
  static std::vector<Ptr<ResourceCost>> ExcludeResourceCostType(std::vector<Ptr<ResourceCost>> costs,
                                                                const std::vector<int32_t>& typeIds);

  void Describe(Fields& fields) override;
};

}  // namespace Zal
