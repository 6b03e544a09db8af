// When new players are reminded that their collection can grow.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct CallToActionReturnLabConfiguration : Record {
  int64_t ShowPopupCount = 1;  // for each account on a device
  int64_t TotalCreature = 0;   // the size that the collection must be able to reach at once

  void Describe(Fields& fields) override {
    fields("ShowPopupCount", ShowPopupCount);
    fields("TotalCreature", TotalCreature);
  }
};
using CallToActionReturnLabConfigurationWrapper = AuthoredObjectWrapper<CallToActionReturnLabConfiguration>;

}  // namespace Zal
