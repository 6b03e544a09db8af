// A price in resources.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct CostData : Record {};

struct ResourceCost : CostData {
  DataLink<ResourceTypeData> ResourceData;
  Ptr<Quantity> Amount;

  // A price needs its resource.
  bool IsValid(const std::string& errorPrefix) const;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
