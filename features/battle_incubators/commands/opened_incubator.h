// Shows the player what an incubator held, as the server's answer tells it.
#pragma once
#include "commands/rewards/reward_factory.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"

namespace Zal {

template <class Response>
void ShowOpenedIncubator(const Response& response) {
  PlayerSave::Instance().TryToDiscoverCreatures(response.Creatures, true);
  RewardCollection collection{.Rewards = RewardFactory::CreateRewardsFrom(response.Rewards)};
  if (collection.Rewards.empty()) return;
  if (!response.MissedRewardId.empty()) collection.MissedRewardIds = {response.MissedRewardId};
  RewardCollectController::Instance().CollectRewards(std::move(collection));
}

}  // namespace Zal
