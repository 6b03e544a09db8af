#include "features/rewards/reward_order.h"

#include <algorithm>
#include <set>

#include "base/values/text.h"
#include "commands/creatures/creature.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_list.h"
#include "commands/rewards/single_rewards.h"
#include "core/logging/log_handler.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Reward");

int64_t PlaceOf(const Ptr<Reward>& reward) {
  constexpr int64_t OTHERS = 100, GENERIC_DNA = 200;
  if (const auto collectible = reward.As<RewardCollectible>()) {
    return collectible->GetRewardCollectibleSortingValue();
  }
  const auto dna = reward.As<RewardGenericDNA>();
  if (!dna) return OTHERS;
  return GENERIC_DNA + (dna->GenericDnaResource ? dna->GenericDnaResource->Rarity()->OrderingPriority : 0);
}

bool CanShow(const Reward& reward) {
  if (reward.RewardType == RewardBattleIncubator::Get_Type()) {
    Logger.LogError("Reward type: " + reward.RewardType + " not supported for reward flow");
    return false;
  }
  const auto* const dna = dynamic_cast<const RewardDna*>(&reward);
  if (!dna) return true;
  const auto species = SpeciesOf(reward);
  if (species && species->IsPlayable()) return true;
  Logger.LogError(Orvex::Format(
      "RewardFlowNormal.ShowReward - DNA Reward for creature {0} (guid: {1}) skipped because the creature is "
      "not enabled",
      species ? species->DevName : "", species ? dna->CreatureDnaResource->CreatureData.Guid : ""));
  return false;
}

// What opens, a creature that the player meets, and skins.
bool IsSpecial(const Reward& reward, std::set<const CreatureStaticData*>& met) {
  if (const auto* const collectible = dynamic_cast<const RewardCollectible*>(&reward))
    return collectible->CollectibleType == CollectibleParameters::CollectibleTypeSkin;
  if (reward.RewardType != RewardDna::Get_Type()) return reward.RewardType == RewardIncubator::Get_Type();
  const auto species = SpeciesOf(reward);
  const auto creature = CreatureOf(reward);
  return species && (!creature || creature->IsNewlyUnlocked) && met.insert(species.Get()).second;
}

void AddScreens(std::vector<RewardScreen>& screens, const Reward::Rewards& rewards, RewardOrigin origin,
                std::set<const CreatureStaticData*>& met) {
  Reward::Rewards others;
  for (const Ptr<Reward>& reward : UnpackLists(rewards)) {
    const bool isSpecial = IsSpecial(*reward, met);
    const bool isKnown =
        origin.WasListed && !isSpecial && RewardLedger::AmountWithoutRoom(*reward, origin) < 1;
    if (reward->GetRewardAmount() < 1 || isKnown || !CanShow(*reward)) continue;
    if (!isSpecial) {
      others.push_back(reward);
      continue;
    }
    screens.push_back({{reward}});
    const auto incubator = reward.As<RewardIncubator>();
    RewardOrigin inside = origin;
    inside.WasListed = false;  // nobody has said what is in it
    if (incubator) AddScreens(screens, incubator->RewardList, inside, met);
  }
  if (!others.empty()) screens.push_back({others});
  if (!screens.empty()) screens.back().IsLast = true;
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

Ptr<CreatureStaticData> SpeciesOf(const Reward& reward) {
  const auto* const dna = dynamic_cast<const RewardDna*>(&reward);
  return dna && dna->CreatureDnaResource ? dna->CreatureDnaResource->Creature() : nullptr;
}

Ptr<Creature> CreatureOf(const Reward& reward) {
  const auto species = SpeciesOf(reward);
  return species ? PlayerSave::Instance().GetCreature(*species) : nullptr;
}

std::vector<RewardScreen> ScreensFor(const Reward::Rewards& rewards, RewardOrigin origin) {
  std::vector<RewardScreen> screens;
  std::set<const CreatureStaticData*> met;
  AddScreens(screens, rewards, origin, met);
  return screens;
}

void SortForPresentation(Reward::Rewards& rewards) {
  std::ranges::stable_sort(rewards, {}, &PlaceOf);
  for (const Ptr<Reward>& reward : rewards) {
    if (const auto list = reward.As<RewardListBase>()) SortForPresentation(list->RewardList);
  }
}

}  // namespace Zal
