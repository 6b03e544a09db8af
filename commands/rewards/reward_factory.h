// Makes rewards out of what the server sends. Where an answer brings rewards, its class lists the field and
// the command reads it:
//
//   fields("rew", Rewards, Optional{});                         // std::vector<Ptr<GameServerMap>>
//   const auto rewards = RewardFactory::CreateRewardsFrom(response->Rewards);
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
