#include "commands/rewards/redeem_reward.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<RedeemReward_Request> REDEEM_REWARD(CommandIds::REDEEM_REWARD);
}

void RedeemReward_Response::Describe(Fields& fields) {
  fields("e", Response, Optional{});
  fields("rew", Rewards, Optional{});
  fields("res", Modified_Resources, Optional{});
  fields("cl", Creatures, Optional{});
  Command_Response_Results::Describe(fields);
}

void RedeemReward_Request::Describe(Fields& fields) {
  fields("sc", SecretCode, Optional{});
  OperationRequest::Describe(fields);
}

}  // namespace Zal
