// Makes rewards out of what the server sends. For an answer that is a RewardAnswer, Collect does so
// (features/rewards/collect.h); others use this:
//
//   const auto rewards = RewardFactory::CreateRewardsFrom(response->Rewards);   // std::vector<Ptr<GameServerMap>>
#pragma once
#include "commands/rewards/reward.h"

namespace Zal {

class RewardFactory {
 public:
  // None for a reward that the game doesn't know, or can't read.
  static Ptr<Reward> CreateRewardFrom(const Ptr<GameServerMap>& rewardDescriptor);
  // Without those. One bad descriptor doesn't stop the others.
  static Reward::Rewards CreateRewardsFrom(const std::vector<Ptr<GameServerMap>>& rewardDescriptors);
};

}  // namespace Zal
