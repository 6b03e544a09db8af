// Players own a collectible once. This decides when a reward has nothing new for them, and what they
// are shown instead.
#include <algorithm>

#include "data/framework/running_game.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/single_rewards.h"

namespace Zal {
namespace {

Ptr<CreatureSkinData> SkinIn(const Ptr<RewardData>& reward) {
  const auto collectible = reward.As<RewardCollectibleData>();
  return collectible ? collectible->CollectibleData.GetNoWarning().As<CreatureSkinData>() : nullptr;
}

bool IsOwned(const RewardCollectibleData& reward) {
  return RunningGame::Current().OwnsCollectible(reward.CollectibleData.Guid);
}

// A set of rewards counts as owned when the player has each of them, or has the last skin among them, but for
// those that an incubator guarantees: skins are what such sets are about.
class OwnedRewards {
 public:
  void AddCertain(const Ptr<RewardData>& reward) {
    const auto collectible = reward.As<RewardCollectibleData>();
    _isAllOwned = _isAllOwned && collectible && IsOwned(*collectible);
  }
  void Add(const Ptr<RewardData>& reward) {
    AddCertain(reward);
    if (SkinIn(reward)) _isLastSkinOwned = IsOwned(*reward.As<RewardCollectibleData>());
  }
  bool AreOwned() const { return _isAllOwned || _isLastSkinOwned; }

 private:
  bool _isAllOwned = true;
  bool _isLastSkinOwned = false;
};

// What players get in place of a skin; none for other rewards.
Ptr<RewardItem> AlternateOf(const Ptr<RewardData>& reward) {
  const Ptr<CreatureSkinData> skin = SkinIn(reward);
  const Ptr<RewardItem> alternate = skin ? skin->AlternateReward : nullptr;
  return alternate && alternate->Reward.GetNoWarning() ? alternate : nullptr;
}

template <class Item>
auto FindReplaceable(std::vector<Item>& items) {
  return std::ranges::find_if(items,
                              [](const Item& item) { return bool(AlternateOf(item.Reward.GetNoWarning())); });
}

CurrencyItemProbability MakeItem(const RewardItem& alternate, float probability, const Ptr<Quantity>& usual) {
  CurrencyItemProbability item;
  item.Reward = alternate.Reward;
  item.Amount = alternate.Quantity ? alternate.Quantity : usual;
  item.Probability = probability;
  return item;
}

// These two tell whether there was a skin to replace. Amounts of guaranteed items are records of their own,
// which an alternate reward has none of: it becomes an item with an amount that always comes.
bool ReplaceSkins(RewardIncubatorV2Data& incubator) {
  std::vector<CurrencyItemProbability> replacements;
  auto& certain = incubator.CurrencyGuaranteed;
  if (const auto item = FindReplaceable(certain); item != certain.end()) {
    replacements.push_back(MakeItem(*AlternateOf(item->Reward.Get()), 1, item->Amount.GetNoWarning()));
    certain.erase(item);
  }
  auto& others = incubator.CurrencyProbability;
  if (const auto item = FindReplaceable(others); item != others.end()) {
    replacements.push_back(MakeItem(*AlternateOf(item->Reward.Get()), item->Probability, item->Amount));
    others.erase(item);
  }
  others.insert(others.end(), replacements.begin(), replacements.end());
  return !replacements.empty();
}

bool ReplaceSkins(RewardList& list) {
  const auto item = FindReplaceable(list.List);
  if (item == list.List.end()) return false;
  const Ptr<RewardItem> alternate = AlternateOf(item->Reward.Get());
  list.List.erase(item);
  list.List.push_back(*alternate);
  return true;
}

template <class T>
Ptr<T> WithoutSkins(const Ptr<T>& reward) {
  const auto copy = New<T>(*reward);
  return ReplaceSkins(*copy) ? copy : reward;
}

}  // namespace

bool RewardData::ContainsAllOwnedCollectibles() const {
  if (const auto* collectible = dynamic_cast<const RewardCollectibleData*>(this))
    return IsOwned(*collectible);
  OwnedRewards rewards;
  if (const auto* incubator = dynamic_cast<const RewardIncubatorV2Data*>(this)) {
    if (incubator->CurrencyProbability.empty()) return false;
    for (const auto& item : incubator->CurrencyGuaranteed) rewards.AddCertain(item.Reward.GetNoWarning());
    for (const auto& item : incubator->CurrencyProbability) rewards.Add(item.Reward.GetNoWarning());
  } else if (const auto* list = dynamic_cast<const RewardList*>(this); list && !list->List.empty()) {
    for (const auto& item : list->List) rewards.Add(item.Reward.GetNoWarning());
  } else {
    return false;
  }
  return rewards.AreOwned();
}

RewardItemValue RewardItemValue::GetAlternateRewardData(const RewardItemValue& item) {
  if (const Ptr<RewardItem> alternate = AlternateOf(item.Reward)) {
    return {alternate->Quantity ? alternate->Quantity : item.Quantity, alternate->Reward.Get()};
  }
  if (const auto incubator = item.Reward.As<RewardIncubatorV2Data>())
    return {item.Quantity, WithoutSkins(incubator)};
  if (const auto list = item.Reward.As<RewardList>()) return {item.Quantity, WithoutSkins(list)};
  return item;
}

}  // namespace Zal
