/*
 * Reads the fields that rewards share and turns nested rewards into plain lists. The two overloads
 * of ToFlatConcreteList call each other: a reward with a Held list is replaced by what is in it,
 * at any depth, and one without stands for itself. The concatenating variant flattens first and
 * then adds amounts into rewards that the caller still holds.
 */
#include "commands/rewards/reward.h"

#include <unordered_map>

#include "commands/creatures/creature.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/single_rewards.h"
#include "data/framework/assets_manager.h"
#include "data/records/store/ads_configuration.h"

namespace Zal {

void Reward::Read(const GameServerMap& networkObject) {
  networkObject.Read(RewardParameters::REWARD_TYPE, RewardType);
  networkObject.Read(RewardParameters::AD_PLACEMENT_ID, AdPlacementId);
}

bool Reward::ReadText(const GameServerMap& map, std::string_view key, std::string& text) {
  const auto* received = map.Find(key);
  if (!received) return false;
  // A value that is there but isn't text empties the old text, while a missing key leaves it.
  const auto* value = received->If<std::string>();
  text = value ? *value : "";
  return true;
}

bool Reward::HasForceUseInventoryLimit() const {
  const auto configuration = GetConfiguration<AdsConfiguration>();
  if (AdPlacementId.empty() || !configuration) return false;
  const auto placement = configuration->Find(AdPlacementId, AdPlacementData::ANDROID_PLATFORM);
  return placement && placement->ForceUseInventoryLimit;
}

Reward::Rewards Reward::ToFlatConcreteList(const Rewards& rewards) {
  Rewards flat;
  for (const Ptr<Reward>& reward : rewards) {
    const Rewards single = ToFlatConcreteList(reward);
    flat.insert(flat.end(), single.begin(), single.end());
  }
  return flat;
}

Reward::Rewards Reward::ToFlatConcreteList(const Ptr<Reward>& reward) {
  // Neither a null reward nor an empty list leaves a trace in the result.
  if (!reward) return {};
  const Rewards* held = reward->Held();
  return held ? ToFlatConcreteList(*held) : Rewards{reward};
}

Reward::Rewards Reward::ToFlatAndConcatenateConcreteList(const Rewards& rewards) {
  Rewards flat = ToFlatConcreteList(rewards);
  std::unordered_map<int32_t, Ptr<RewardCurrency>> firsts;
  Ptr<RewardBattlePassXp> experience;
  // Going from front to back, the first reward of a currency stays, and later ones are added into
  // it and erased: 5 and 7 become one entry of 12. A second call with the same rewards would add
  // the 7 again and give 19.
  std::erase_if(flat, [&](const Ptr<Reward>& reward) {
    if (const auto more = reward.As<RewardBattlePassXp>()) {
      if (!experience) return experience = more, false;
      experience->Amount += more->Amount;
      return true;
    }
    const auto currency = reward.As<RewardCurrency>();
    if (!currency) return false;
    const auto [first, isNew] = firsts.try_emplace(currency->ResourceType, currency);
    if (!isNew) first->second->AddResource(*currency);
    return !isNew;
  });
  return flat;
}

}  // namespace Zal
