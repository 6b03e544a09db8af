#include "commands/rewards/collect_reward.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<CollectReward_Request> COLLECT_REWARD(CommandIds::COLLECT_REWARD);
}

void CollectReward_Request::Describe(Fields& fields) {
  fields("o", OperationUID);
  fields("rid", RewardId);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
