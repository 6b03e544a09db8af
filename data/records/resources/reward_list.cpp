/*
 * Answers, for rewards made of other rewards, what they may give: the first thing to show, all
 * that lies below them by guid, a flat preview with amounts, and the highest level. Most answers
 * come from following the links of the entries and asking the rewards there the same question, so
 * nested lists are worked through by recursion. A plain list scales the amounts from below by its
 * own, while a draw hands them on as they are.
 */
#include "data/records/resources/reward_list.h"

#include "core/logging/log_wrapper.h"

namespace Zal {
namespace {

// The second list is taken by value and emptied, so callers pass a temporary or move their own
// list in.
void Append(std::vector<RewardItemValue>& all, std::vector<RewardItemValue> more) {
  all.insert(all.end(), std::make_move_iterator(more.begin()), std::make_move_iterator(more.end()));
}

std::vector<RewardItemValue> PreviewOf(const DataLink<RewardData>& link) {
  return AskHeld(link.Get(), &RewardData::GetRewardPreview);
}

template <class Item>
int32_t HighestLevelOf(const std::vector<Item>& items) {
  // Starts at 0, which is therefore the answer for a list without entries.
  int32_t highest = 0;
  for (const Item& item : items) {
    highest = std::max(highest, AskHeld(item.Reward.GetNoWarning(), &RewardData::MaximumLevel));
  }
  return highest;
}

}  // namespace

void RewardList::Describe(Fields& fields) {
  fields("rl", List);
  RewardData::Describe(fields);
}

void WeightItem::Describe(Fields& fields) {
  fields("w", Weight);
  fields("r", Reward);
}

void RewardListWeight::Describe(Fields& fields) {
  fields("wil", WeightList);
  RewardData::Describe(fields);
}

void RewardListBattle::BattleItem::Describe(Fields& fields) {
  fields("odr", OpponentDefeatedRequirement);
  fields("pdr", PlayerDefeatedRequirement);
  fields("q", Quantity);
  fields("r", Reward);
}

void RewardListBattle::Describe(Fields& fields) {
  fields("rl", BattleList);
  RewardData::Describe(fields);
}

void RewardSupplyDrop::Describe(Fields& fields) {
  fields("d", Dart);
  fields("r", RareDrop);
  RewardData::Describe(fields);
}

// A list

Ptr<RewardData> RewardList::GetFirstReward() const {
  // An entry whose reward yields nothing is passed over, so the order of the list decides what is
  // shown first.
  for (const RewardItem& item : List) {
    if (Ptr<RewardData> first = FirstInPreview(item.Reward.GetNoWarning())) return first;
  }
  return nullptr;
}

RewardData::RewardsByGuid RewardList::GetRewardsDict() {
  RewardsByGuid rewards;
  for (const RewardItem& item : List) AddWithAllBelow(rewards, item.Reward);
  return rewards;
}

std::vector<RewardItemValue> RewardList::GetRewardPreview() {
  std::vector<RewardItemValue> all;
  for (const RewardItem& item : List) {
    std::vector<RewardItemValue> things = PreviewOf(item.Reward);
    for (RewardItemValue& thing : things) {
      // An entry without a quantity leaves the amounts from below alone. With a range of 1 to 3
      // over a nested list of 5 gems, this gives 5 to 15 gems.
      if (item.Quantity) thing.Quantity = thing.Quantity->Multiply(*item.Quantity);
    }
    Append(all, std::move(things));
  }
  return all;
}

bool RewardList::IsValid() const {
  for (size_t i = 0; i < List.size(); i++) {
    const Ptr<RewardData> reward = List[i].Reward.GetNoWarning();
    // A nested list that fails logs its own entry first, before the message below names it.
    if (AskHeld(reward, &RewardData::IsValid)) continue;
    LogWrapper::LogErrorFormat("Reward {0} at index {1} in reward list {2} is not valid",
                               reward ? reward->DevName : "", i, DevName);
    // Stops at the first bad entry, so one call logs one message for this list, however many
    // entries are bad.
    return false;
  }
  return true;
}

int32_t RewardList::MaximumLevel() const { return HighestLevelOf(List); }

// A draw

Ptr<RewardData> RewardListWeight::GetFirstReward() const {
  for (const WeightItem& item : WeightList) {
    if (Ptr<RewardData> first = FirstInPreview(item.Reward.GetNoWarning())) return first;
  }
  return nullptr;
}

RewardData::RewardsByGuid RewardListWeight::GetRewardsDict() {
  RewardsByGuid rewards;
  for (const WeightItem& item : WeightList) AddWithAllBelow(rewards, item.Reward);
  return rewards;
}

std::vector<RewardItemValue> RewardListWeight::GetRewardPreview() {
  std::vector<RewardItemValue> all;
  // Weights play no part: each possible result is listed with its own amounts.
  for (const WeightItem& item : WeightList) Append(all, PreviewOf(item.Reward));
  return all;
}

int32_t RewardListWeight::MaximumLevel() const { return HighestLevelOf(WeightList); }

// The end of a battle

Ptr<RewardData> RewardListBattle::GetFirstReward() const {
  return BattleList.empty() ? nullptr : BattleList.front().Reward.GetNoWarning();
}

// A supply drop

RewardSupplyDrop::RewardSupplyDrop() : Dart(New<RewardItem>()) {
  // One dart is the amount a new drop starts with.
  Dart->Quantity = New<FixedQuantity>(1);
  Dart->Reward = DataLink<RewardData>(DataLink<RewardCurrencyData>("2142c5e689a2aa64ab90ca610322eb14"));
}

Ptr<RewardData> RewardSupplyDrop::GetFirstReward() const {
  // Darts come first. The rare drop answers only when there is no dart item or its link leads to
  // no reward.
  if (Ptr<RewardData> darts = Dart ? Dart->GetReward() : nullptr) return darts;
  return FirstInPreview(RareDrop.GetNoWarning());
}

RewardData::RewardsByGuid RewardSupplyDrop::GetRewardsDict() {
  RewardsByGuid rewards;
  // An unset link is skipped here, so it makes no entry.
  if (!RareDrop.IsEmpty()) AddWithAllBelow(rewards, DataLink<RewardData>(RareDrop));
  if (Dart) rewards.Add(Dart->Reward.Guid, Dart->GetReward());
  return rewards;
}

std::vector<RewardItemValue> RewardSupplyDrop::GetRewardPreview() {
  std::vector<RewardItemValue> all;
  const Ptr<RewardData> darts = Dart ? Dart->GetReward() : nullptr;
  // Darts are listed only if their reward is held. With two possible rare drops the preview has
  // three entries, or two without the darts.
  if (darts) all.emplace_back(Dart->Quantity, darts);
  if (const Ptr<RewardListWeight> rare = RareDrop.GetNoWarning()) Append(all, rare->GetRewardPreview());
  return all;
}

}  // namespace Zal
