// What a player earns with the brawls that he wins in a day.
#pragma once
#include <cstdint>

namespace Zal {

struct BrawlUtils {
  static int64_t GetDailyBrawlCoinsWon(int64_t brawlDailyVictoryCount);
  static int64_t GetDailyBrawlCoinsLimit();
};

}  // namespace Zal
