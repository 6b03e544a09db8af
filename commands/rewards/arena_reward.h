// Grants what an arena brings to whoever reaches it for the first time. Its dispatcher is in features/rewards.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/messages.h"
#include "commands/player/player_status.h"

namespace Zal {

class GetArenaUnlockedReward_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> Creatures;
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;
  Ptr<Zal::PlayerStatus> PlayerStatus;
  std::string MissedRewardId;
};
class GetArenaUnlockedReward_Request : public CriticalRequest<GetArenaUnlockedReward_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t UnlockedRewardArena = 0;  // the arena's type id
};

}  // namespace Zal
