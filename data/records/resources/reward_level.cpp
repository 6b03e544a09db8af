/*
 * Holds one override of the level per thread; nested objects put back the former value as they
 * end, so they must end in reverse order.
 */
#include "data/records/resources/reward_level.h"

#include <algorithm>

#include "data/framework/running_game.h"

namespace Zal {

namespace {
thread_local int32_t levelOfRewards = 0;  // none: the player's own
}

RewardLevel::RewardLevel(int32_t level) : _former(levelOfRewards) {
  if (level > 0) levelOfRewards = level;
}

RewardLevel::~RewardLevel() { levelOfRewards = _former; }

int32_t RewardLevel::Present() {
  return levelOfRewards > 0 ? levelOfRewards : std::max(RunningGame::Current().PlayerLevel(), 1);
}

}  // namespace Zal
