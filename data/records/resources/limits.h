// How much of a resource the player may hold.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct Limits : Record {
  int32_t GamePlay = 9'999'999;   // caps what is gained in play
  int32_t Visual = 9'999'999;     // greater amounts are shown as this and a plus
  int32_t Inventory = 9'999'999;  // caps what is bought, too

  void Describe(Fields& fields) override;
};

}  // namespace Zal
