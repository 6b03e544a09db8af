#include "features/rewards/reward_ledger.h"

#include <algorithm>

#include "commands/account/emote_deck.h"
#include "commands/creatures/creature.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/single_rewards.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/emote_events.h"
#include "events/mission_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

bool UsesInventoryLimit(const ResourceReward& reward, RewardOrigin origin) {
  const bool isToken = dynamic_cast<const RewardAEPResetToken*>(&reward);
  const bool needsRealMoney = isToken || dynamic_cast<const RewardGenericDNA*>(&reward);
  if (needsRealMoney ? origin.IsRealMoneyPurchase : origin.IsPurchase) return true;
  return !isToken && reward.HasForceUseInventoryLimit();
}

// What the player has afterwards: up to the limit, but never less than before.
int64_t TotalWith(const ResourceReward& reward, RewardOrigin origin) {
  const int64_t held = ResourceManager::Instance().GetCurrencyAmount(reward.ResourceType);
  const int64_t sum = held + reward.GetRewardAmount();
  const Ptr<ResourceTypeData> resource = reward.GetResource();
  if (!resource) return sum;
  const bool usesInventoryLimit = UsesInventoryLimit(reward, origin);
  if (const auto dna = resource.As<CreatureDNAResource>()) {
    return std::min(sum, dna->GetLimitAmount(usesInventoryLimit));
  }
  return resource->GetCappedAmount(reward.GetRewardAmount(), usesInventoryLimit);
}

// A screen that shows the species has discovered it before. Whoever pays without one leaves that to the ledger.
bool DiscoverSpecies(const ResourceReward& reward) {
  const auto discovered = reward.GetDiscoveredCreatures();
  if (discovered.empty() || !discovered.front()->Data || !discovered.front()->Data->IsPlayable())
    return false;
  PlayerSave::Instance().TryToDiscoverCreatures(discovered, false);
  return true;
}

void AddResource(const ResourceReward& reward, RewardOrigin origin) {
  TypeAmount total;
  total.ResourceType = reward.ResourceType;
  total.ResourceAmount = TotalWith(reward, origin);
  const bool isNewSpecies = DiscoverSpecies(reward);
  if (const auto dna = reward.GetResource().As<CreatureDNAResource>()) {
    const auto creature = PlayerSave::Instance().GetCreature(*dna->Creature());
    if (creature) creature->UpdateDna({total});
  }
  ResourceManager::Instance().SetCurrencies({total});
  if (isNewSpecies) EventDelegate::FireReloadRosterEvent();
}

void AddCollectible(const RewardCollectible& reward) {
  const auto collectible = Engine::New<CollectibleTypeData>();
  collectible->Id = reward.CollectibleId;
  collectible->Type = reward.CollectibleType;
  CollectibleSave& save = PlayerSave::Instance().CollectibleSave;
  const bool isNew = !save.IsCollectibleOwned(collectible->Id);
  save.AddCollectibles({collectible});
  const auto record = CollectibleSave::GetCollectibleDataFrom(collectible->Id, collectible->Type);
  if (isNew && record) CallToActionHelper::DispatchNewCollectible(*record);
  PlayerSave::Instance().Get<EmoteDeck>().AddPictures(save.OwnedCollectibles());
  EventDelegate::FireReloadEmoteRoster();
  EventDelegate::FireReloadSkinRoster();
}

void AddToPlayer(const Ptr<Reward>& reward, RewardOrigin origin) {
  if (const auto resource = reward.As<ResourceReward>()) {
    AddResource(*resource, origin);
  } else if (const auto collectible = reward.As<RewardCollectible>()) {
    AddCollectible(*collectible);
  } else if (const auto experience = reward.As<RewardBattlePassXp>()) {
    EventDelegate::FireBattlePassXpClaimedFromMission(experience);
  }
}

}  // namespace

void RewardLedger::Expect(const Reward::Rewards& rewards, RewardOrigin origin) {
  for (const Ptr<Reward>& reward : Reward::ToFlatConcreteList(rewards)) _expected.push_back({reward, origin});
}

void RewardLedger::Add(const Ptr<Reward>& reward) {
  const auto place = std::ranges::find(_expected, reward, &Entry::Reward);
  if (place == _expected.end()) return;
  const Entry entry = *place;
  _expected.erase(place);
  AddToPlayer(entry.Reward, entry.Origin);
}

void RewardLedger::AddAll() {
  while (!_expected.empty()) Add(_expected.front().Reward);
}

int64_t RewardLedger::RoomForDna(const CreatureStaticData& species) {
  const Ptr<CreatureDNAResource> dna = species.DnaResource();
  return dna->GetLimitAmount(false) - ResourceManager::Instance().GetCurrencyAmount(dna->TypeId);
}

int64_t RewardLedger::AmountWithoutRoom(const Reward& reward, RewardOrigin origin) {
  const auto* const resource = dynamic_cast<const ResourceReward*>(&reward);
  if (!resource) return 0;
  const int64_t held = ResourceManager::Instance().GetCurrencyAmount(resource->ResourceType);
  return held + reward.GetRewardAmount() - TotalWith(*resource, origin);
}

bool RewardLedger::HasRoomFor(const Reward::Rewards& rewards, RewardOrigin origin) {
  return std::ranges::none_of(Reward::ToFlatConcreteList(rewards), [origin](const Ptr<Reward>& reward) {
    return AmountWithoutRoom(*reward, origin) > 0;
  });
}

}  // namespace Zal
