// Has the server grant any reward. For developers: other servers refuse. Its dispatcher is in features/rewards.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/messages.h"

namespace Zal {

class CollectReward_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;
  std::vector<Ptr<Creature>> Creatures;  // species that the player meets with them
  std::string MissedRewardId;
};
class CollectReward_Request : public SfcRequestFor<CollectReward_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OperationUID = 0;
  std::string RewardId;
};

}  // namespace Zal
