// What fusing a hybrid takes. Screens show it, and the server goes by it.
#pragma once
#include <cstdint>

#include "data/records/forward.h"

namespace Zal {

struct FusionRules {
  // In the recipe's currency, for all of them together, with the present discount.
  static int64_t GetPrice(const Recipe& recipe, int64_t times);
  // In percent.
  static int32_t GetDiscount(const Recipe& recipe);
  // A code of CommandResults: OK when the player can fuse so many times now, or else what first keeps him from it.
  static const char* Check(const Recipe& recipe, int64_t times);
  // How many fusions the player could pay, whatever room there is for the hybrid's DNA.
  static int64_t CountAffordable(const Recipe& recipe);
};

}  // namespace Zal
