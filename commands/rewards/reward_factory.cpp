/*
 * Picks a class by the type text in a descriptor, makes an empty reward of it and lets that reward
 * read the rest of the map. Lists come back here from their own Read for each entry, so nested
 * descriptors pass the same checks. A descriptor that fails yields null, which CreateRewardsFrom
 * skips.
 */
#include "commands/rewards/reward_factory.h"

#include <string_view>

#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_list.h"
#include "commands/rewards/single_rewards.h"
#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {

struct Kind {
  std::string_view Type;
  Ptr<Reward> (*Make)();
};
template <class SomeReward>
constexpr Kind KIND{SomeReward::Get_Type(), []() -> Ptr<Reward> { return Engine::New<SomeReward>(); }};

// A kind that isn't listed here can't be made. Types are compared exactly, so DNA doesn't match
// dna.
constexpr Kind KINDS[] = {KIND<RewardDna>,           KIND<RewardCurrency>,        KIND<RewardListBase>,
                          KIND<RewardIncubator>,     KIND<RewardBattleIncubator>, KIND<RewardPheromone>,
                          KIND<RewardAEP>,           KIND<RewardCaring>,          KIND<RewardCollectible>,
                          KIND<RewardAEPResetToken>, KIND<RewardBattlePassXp>,    KIND<RewardGenericDNA>,
                          KIND<RewardIOTTicket>};

Ptr<Reward> Make(std::string_view type) {
  for (const Kind& kind : KINDS) {
    if (kind.Type == type) return kind.Make();
  }
  return nullptr;
}

}  // namespace

Ptr<Reward> RewardFactory::CreateRewardFrom(const Ptr<GameServerMap>& rewardDescriptor) {
  if (!rewardDescriptor) {
    LogWrapper::LogError("undefined reward descriptor");
    return nullptr;
  }
  const auto* received = rewardDescriptor->Find(RewardParameters::REWARD_TYPE);
  // A map without any type is passed over without an error, unlike a type that is unknown or isn't
  // text.
  if (!received) return nullptr;
  const auto* type = received->If<std::string>();
  const Ptr<Reward> reward = type ? Make(*type) : nullptr;
  if (!reward) {
    LogWrapper::LogError("undefined reward type: " + (type ? *type : "no text"));
    return nullptr;
  }
  try {
    // Reading may throw halfway, so the reward is handed out only once it is complete.
    reward->Read(*rewardDescriptor);
    return reward;
  } catch (const Engine::Error&) {
    LogWrapper::LogException();
    return nullptr;
  }
}

Reward::Rewards RewardFactory::CreateRewardsFrom(const std::vector<Ptr<GameServerMap>>& rewardDescriptors) {
  Reward::Rewards rewards;
  for (const auto& descriptor : rewardDescriptors) {
    if (const auto reward = CreateRewardFrom(descriptor)) rewards.push_back(reward);
  }
  return rewards;
}

}  // namespace Zal
