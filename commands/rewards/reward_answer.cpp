/*
 * Names the fields of the rewards in an answer, for use as a part or within Reward_Response.
 */
#include "commands/rewards/reward_answer.h"

namespace Zal {

void RewardAnswer::Describe(Fields& fields) {
  fields("rew", Rewards, Optional{});
  fields("mrid", MissedRewardId, Optional{});
  fields("cl", Creatures, Optional{});
  fields("res", ModifiedResources, Optional{});
}

void Reward_Response::Describe(Fields& fields) {
  // Both bases have fields of their own, so both are called.
  RewardAnswer::Describe(fields);
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
