// The player's level as rewards go by it: the present one or, while one of these lives in the thread, another. What a season
// brings depends on the level at its start:
//
//   const RewardLevel atStart(pass.PlayerInitialLevel);
//   payout.Give(reward);
#pragma once
#include <cstdint>

namespace Zal {

class RewardLevel {
 public:
  // Below 1, it changes nothing.
  explicit RewardLevel(int32_t level);
  ~RewardLevel();
  RewardLevel(const RewardLevel&) = delete;
  RewardLevel& operator=(const RewardLevel&) = delete;

  static int32_t Present();

 private:
  const int32_t _former;
};

}  // namespace Zal
