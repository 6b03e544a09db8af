#include "features/rewards/collect.h"

#include "commands/rewards/reward_factory.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

RewardCollection CollectionOf(const RewardAnswer& answer, RewardCollection how) {
  if (!answer.ModifiedResources.empty()) ResourceManager::Instance().SetCurrencies(answer.ModifiedResources);
  PlayerSave::Instance().TryToDiscoverCreatures(answer.Creatures, true);
  how.Rewards = RewardFactory::CreateRewardsFrom(answer.Rewards);
  if (!answer.MissedRewardId.empty()) how.MissedRewardIds.push_back(answer.MissedRewardId);
  return how;
}

Reward::Rewards Collect(const RewardAnswer& answer, RewardCollection how) {
  RewardCollection collection = CollectionOf(answer, std::move(how));
  Reward::Rewards rewards = collection.Rewards;
  if (!collection.Rewards.empty()) {
    RewardCollectController::Instance().CollectRewards(std::move(collection));
  } else if (collection.WhenDone) {
    collection.WhenDone();
  }
  return rewards;
}

}  // namespace Zal
