// A price in resources.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct CostData : Record {};

struct ResourceCost : CostData {
  DataLink<ResourceTypeData> ResourceData;
  Ptr<Quantity> Amount;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
