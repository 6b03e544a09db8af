// What an answer says of the rewards that it brings. The server fills it with payout.Tell(answer), and the client shows it
// with Collect(answer) (features/rewards/collect.h). Most answers derive from Reward_Response; others include the part:
//
//   class OpenNest_Response : public Nest_Response, public RewardAnswer { … };
//   void OpenNest_Response::Describe(Fields& fields) {
//     RewardAnswer::Describe(fields);
//     Nest_Response::Describe(fields);
//   }
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/messages.h"
#include "commands/player/type_amount.h"

namespace Zal {

struct RewardAnswer {
  void Describe(Fields& fields);
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;  // "rew", see commands/rewards/reward_factory.h
  std::string MissedRewardId;                 // "mrid": under it, the server offers again what wasn't seen
  std::vector<Ptr<Creature>> Creatures;       // "cl": that the player meets for the first time
  std::vector<TypeAmount> ModifiedResources;  // "res": new totals, without what the rewards bring
};

class Reward_Response : public Command_Response_Results, public RewardAnswer {
 public:
  void Describe(Fields& fields) override;
};

}  // namespace Zal
