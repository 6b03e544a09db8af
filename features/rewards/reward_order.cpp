#include "features/rewards/reward_order.h"

#include <algorithm>

#include "commands/creatures/creature.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_list.h"
#include "commands/rewards/single_rewards.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "session/player/player_save.h"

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

Reward::Rewards UnpackLists(const Reward::Rewards& rewards) {
  Reward::Rewards single;
  for (const Ptr<Reward>& reward : rewards) {
    const auto list = reward.As<RewardIncubator>() ? nullptr : reward.As<RewardListBase>();
    if (list) {
      const Reward::Rewards inside = UnpackLists(list->RewardList);
      single.insert(single.end(), inside.begin(), inside.end());
    } else {
      single.push_back(reward);
    }
  }
  return single;
}

bool HasOwnScreen(const Reward& reward) {
  if (const auto* const collectible = dynamic_cast<const RewardCollectible*>(&reward))
    return collectible->CollectibleType == CollectibleParameters::CollectibleTypeSkin;
  const auto* const dna = dynamic_cast<const RewardDna*>(&reward);
  if (!dna) return reward.RewardType == RewardIncubator::Get_Type();
  const auto species = dna->CreatureDnaResource ? dna->CreatureDnaResource->Creature() : nullptr;
  const auto creature = species ? PlayerSave::Instance().GetCreature(*species) : nullptr;
  return species && (!creature || creature->IsNewlyUnlocked);
}

bool IsWorthShowing(const Reward& reward, RewardOrigin origin) {
  return reward.GetRewardAmount() > 0 &&
         (!origin.WasListed || HasOwnScreen(reward) || RewardLedger::AmountWithoutRoom(reward, origin) > 0);
}

void SortForPresentation(Reward::Rewards& rewards) {
  std::ranges::stable_sort(rewards, {}, &PlaceOf);
  for (const Ptr<Reward>& reward : rewards) {
    if (const auto list = reward.As<RewardListBase>()) SortForPresentation(list->RewardList);
  }
}

}  // namespace Zal
