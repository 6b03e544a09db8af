// Has the server grant any reward. For developers: other servers refuse. Its dispatcher is in features/rewards.
#pragma once
#include "commands/rewards/reward_answer.h"

namespace Zal {

class CollectReward_Response : public Reward_Response {};
class CollectReward_Request : public SfcRequestFor<CollectReward_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OperationUID = 0;
  std::string RewardId;
};

}  // namespace Zal
