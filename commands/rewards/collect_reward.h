// Has the server grant any reward. For developers: other servers refuse.
#pragma once
#include "commands/rewards/reward_answer.h"

namespace Zal {

class CollectReward_Response : public Reward_Response {};
class CollectReward_Request : public OperationRequest<CollectReward_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string RewardId;
};

}  // namespace Zal
