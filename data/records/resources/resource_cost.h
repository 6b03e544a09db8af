// A price in resources.
#pragma once
#include "data/records/record.h"

namespace Zal {

// What every price in a resource answers, in authored data and in live events alike. A level below 1 is the
// player's current one.
struct IResourceCost {
  virtual ~IResourceCost() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual Ptr<ResourceTypeData> GetResourceTypeData() const = 0;
  virtual int32_t GetValue(int32_t level) const = 0;

  bool CanBuy(int32_t level = 0) const { return GetMissingAmount(level) <= 0; }
  // Below 0 when the player holds more than the price.
  int64_t GetMissingAmount(int32_t level = 0) const;
};

struct CostData : Record {};

struct ResourceCost : CostData, IResourceCost {
  DataLink<ResourceTypeData> ResourceData;
  Ptr<Quantity> Amount;

  // A price needs its resource.
  bool IsValid(const std::string& errorPrefix) const override;
  Ptr<ResourceTypeData> GetResourceTypeData() const override { return ResourceData.Get(); }
  int32_t GetValue(int32_t level) const override;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
