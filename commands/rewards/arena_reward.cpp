#include "commands/rewards/arena_reward.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetArenaUnlockedReward_Request> GET_ARENA_REWARD(CommandIds::GET_ARENA_UNLOCKED_REWARD,
                                                                  {.Critical = CriticalLevel::Low});
}

void GetArenaUnlockedReward_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus, Optional{});
  Reward_Response::Describe(fields);
}

void GetArenaUnlockedReward_Request::Describe(Fields& fields) {
  fields("urda", UnlockedRewardArena);
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
