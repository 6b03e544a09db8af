/*
 * Reads rewards that stand for themselves and strips battle pass experience from a list. Each Read
 * starts with the fields common to rewards and then takes what the map has, leaving the present
 * values for the rest. Records named by a GUID are looked up at once, so the data has to be
 * available before rewards are read.
 */
#include "commands/rewards/single_rewards.h"

#include "commands/rewards/reward_list.h"
#include "data/manager/data_manager.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_incubator_v2_data.h"

namespace Zal {

void RewardBattlePassXp::Read(const GameServerMap& networkObject) {
  Reward::Read(networkObject);
  if (!networkObject.Read(RewardParameters::AMOUNT, Amount)) return;
  BattlePassXpData = GetConfiguration<Zal::BattlePassXpData>();
}

void RewardBattlePassXp::CleanBattlePassXpRewards(Rewards& rewards) {
  Rewards others;
  for (const Ptr<Reward>& reward : rewards) {
    const auto list = reward.As<RewardListBase>();
    // Incubators are lists too. An empty list counts as one with only experience and is dropped as
    // well.
    if (list ? list->OnlyContainsBattlePassXPRewards() : bool(reward.As<RewardBattlePassXp>())) continue;
    if (list) list->RemoveBattlePassXPRewards();
    others.push_back(reward);
  }
  // If nothing is left, the input stays as it is. No list has been changed then, since that
  // happens only just before a list goes into others.
  if (!others.empty()) rewards = std::move(others);
}

void RewardCollectible::Read(const GameServerMap& networkObject) {
  Reward::Read(networkObject);
  ReadText(networkObject, CollectibleParameters::COLLECTIBLE_TYPE, CollectibleType);
  ReadText(networkObject, CollectibleParameters::COLLECTIBLE_ID, CollectibleId);
}

void RewardCollectible::SetData(const std::string& collectibleId, const std::string& collectibleType,
                                const std::string& rwdType) {
  CollectibleId = collectibleId;
  CollectibleType = collectibleType;
  RewardType = rwdType;
}

int32_t RewardCollectible::GetRewardCollectibleSortingValue() const {
  if (CollectibleType == CollectibleParameters::CollectibleTypeEmote) return 1;
  if (CollectibleType == CollectibleParameters::CollectibleTypeTitle) return 2;
  return 0;
}

void RewardBattleIncubator::Read(const GameServerMap& networkObject) {
  Reward::Read(networkObject);
  std::string guid;
  // A value that isn't text reads as empty and isn't looked up.
  if (ReadText(networkObject, RewardParameters::REWARD_INCUBATOR_DATA, guid) && !guid.empty()) {
    RewardIncubatorResource = DataManager::Instance().GetData<RewardData>(guid).As<RewardIncubatorV2Data>();
  }
  networkObject.Read(RewardParameters::REWARD_INCUBATING_TIME, IncubatingTime);
  ReadText(networkObject, RewardParameters::REWARD_INCUBATOR_ASSET, IncubatorAsset);
  networkObject.Read(RewardParameters::MATCH_ARENA_LEVEL, MatchArenaLevel);

  const auto* price = networkObject.Find(RewardParameters::OPEN_NEEDED_CURRENCY);
  const auto* priceMap = price ? price->If<Ptr<GameServerMap>>() : nullptr;
  // The price is read last, because a reward without one ends here.
  if (!priceMap || !*priceMap) return;
  // The guid from above is reused: without the key, ReadText gives false and the old value isn't
  // looked up again.
  if (ReadText(**priceMap, RewardParameters::NEEDED_CURRENCY, guid) && !guid.empty()) {
    OpenNeededCurrencyResource = DataManager::Instance().GetData<CurrencyResourceData>(guid);
  }
  (*priceMap)->Read(RewardParameters::NEEDED_AMOUNT, OpenNeededCurrencyAmount);
}

}  // namespace Zal
