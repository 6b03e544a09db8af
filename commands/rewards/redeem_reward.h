// Redeems the code of a reward link.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/messages.h"
#include "net/webservices/reward_response.h"

namespace Zal {

class RedeemReward_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int32_t Response = 0;  // an OrvexNet::RewardResponse
  std::vector<OrvexNet::RewardRessource> Rewards;
  std::optional<std::vector<TypeAmount>> Modified_Resources;  // totals, with the rewards
  std::vector<Ptr<Creature>> Creatures;                       // species that the player meets with them
};
class RedeemReward_Request : public OperationRequest<RedeemReward_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string SecretCode;
};

}  // namespace Zal
