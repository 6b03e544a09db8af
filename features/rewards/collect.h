// Takes over what an answer says of rewards, and shows them:
//
//   Collect(answer);
//   Collect(answer, {.Origin = {.IsPurchase = true}, .WhenDone = [] { … }});
//
// The new totals are there at once; each reward is added when the player has seen it (reward_collect_controller.h).
#pragma once
#include "commands/rewards/reward_answer.h"
#include "features/rewards/reward_collect_controller.h"

namespace Zal {

// Answers what there is to see, for whoever tells others of it.
Reward::Rewards Collect(const RewardAnswer& answer, RewardCollection how = {});
// The same for whoever shows them himself.
RewardCollection CollectionOf(const RewardAnswer& answer, RewardCollection how = {});

}  // namespace Zal
