#include "features/rewards/reward_order.h"

#include <algorithm>

#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_list.h"
#include "commands/rewards/single_rewards.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Zal {

namespace {

int64_t PlaceOf(const Ptr<Reward>& reward) {
  constexpr int64_t OTHERS = 100, GENERIC_DNA = 200;
  if (const auto collectible = reward.As<RewardCollectible>()) {
    return collectible->GetRewardCollectibleSortingValue();
  }
  const auto dna = reward.As<RewardGenericDNA>();
  if (!dna) return OTHERS;
  return GENERIC_DNA + (dna->GenericDnaResource ? dna->GenericDnaResource->Rarity()->OrderingPriority : 0);
}

}  // namespace

void SortForPresentation(Reward::Rewards& rewards) {
  std::ranges::stable_sort(rewards, {}, &PlaceOf);
  for (const Ptr<Reward>& reward : rewards) {
    if (const auto list = reward.As<RewardListBase>()) SortForPresentation(list->RewardList);
  }
}

}  // namespace Zal
