#include "commands/rewards/collect_reward.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<CollectReward_Request> COLLECT_REWARD(CommandIds::COLLECT_REWARD);
}

void CollectReward_Request::Describe(Fields& fields) {
  fields("rid", RewardId);
  OperationRequest::Describe(fields);
}

}  // namespace Zal
