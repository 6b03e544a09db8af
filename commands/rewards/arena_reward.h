// Grants what an arena brings to whoever reaches it for the first time.
#pragma once
#include "commands/player/player_status.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

class GetArenaUnlockedReward_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::PlayerStatus> PlayerStatus;
};
class GetArenaUnlockedReward_Request : public CriticalRequest<GetArenaUnlockedReward_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t UnlockedRewardArena = 0;  // the arena's type id
};

}  // namespace Zal
