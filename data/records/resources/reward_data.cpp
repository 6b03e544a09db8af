/*
 * Supplies the default answers of rewards and those of rewards that hold others. A composite picks
 * the reward it holds and passes the question on through AskHeld, which turns a missing or
 * self-containing reward into an empty answer. RewardByLevel picks by RewardLevel::Present, so an
 * override of the level in the current thread changes its preview, maximum and icons together.
 */
#include "data/records/resources/reward_data.h"

#include <algorithm>

#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/reward_level.h"

namespace Zal {

void RewardData::Describe(Fields& fields) { fields("devName", DevName); }

void RewardItem::Describe(Fields& fields) {
  fields("q", Quantity);
  fields("r", Reward);
}

void RewardByLevel::Describe(Fields& fields) {
  fields("lt", LevelTable);
  RewardData::Describe(fields);
}

// The object must already be owned by a shared pointer, otherwise shared_from_this throws.
std::vector<RewardItemValue> RewardData::GetRewardPreview() {
  return {{New<FixedQuantity>(1), shared_from_this()}};
}

// The reward goes in before those below it, so on a shared GUID the outer one is kept.
void RewardData::AddWithAllBelow(RewardsByGuid& rewards, const DataLink<RewardData>& link) {
  const Ptr<RewardData> reward = link.Get();
  rewards.Add(link.Guid, reward);
  for (const auto& [guid, below] : AskHeld(reward, &RewardData::GetRewardsDict)) {
    rewards.Add(guid, below);
  }
}

// The amount is copied and can be changed apart from the original; the reward is still the same
// linked record. Quantity must be set.
Ptr<RewardItem> RewardItem::Clone() const {
  auto clone = New<RewardItem>();
  clone->Quantity = Quantity->Clone();
  clone->Reward.Guid = Reward.Guid;
  return clone;
}

Ptr<RewardData> RewardByLevel::GetRewardData() const {
  const size_t level = RewardLevel::Present();
  // Present is at least 1, so the index can't wrap below zero. With three entries, level 3 reads
  // index 2 and level 5 falls through to the first.
  if (level <= LevelTable.size()) return LevelTable[level - 1].Get();
  LogWrapper::LogWarning("RewardByLevel.GetRewardData, not enough data in the table");
  return LevelTable.empty() ? nullptr : LevelTable.front().Get();
}

RewardData::RewardsByGuid RewardByLevel::GetRewardsDict() {
  RewardsByGuid rewards;
  for (const DataLink<RewardData>& link : LevelTable) AddWithAllBelow(rewards, link);
  return rewards;
}

std::vector<RewardItemValue> RewardByLevel::GetRewardPreview() {
  return AskHeld(GetRewardData(), &RewardData::GetRewardPreview);
}

RewardData::ResourceAmounts RewardByLevel::GetMaxResource() {
  return AskHeld(GetRewardData(), &RewardData::GetMaxResource);
}

// The preview resolves nested rewards, so this gives a single thing to take icons from, where the
// held reward may itself be a composite.
Ptr<RewardData> CompositeReward::FirstInPreview(const Ptr<RewardData>& reward) {
  const auto preview = AskHeld(reward, &RewardData::GetRewardPreview);
  return preview.empty() ? nullptr : preview.front().Reward;
}

std::optional<AssetIdentifier> CompositeReward::GetRewardIconAssetId() const {
  return AskHeld(GetFirstReward(), &RewardData::GetRewardIconAssetId);
}
std::optional<AssetIdentifier> CompositeReward::GetNoBackgroundIconAssetId() const {
  return AskHeld(GetFirstReward(), &RewardData::GetNoBackgroundIconAssetId);
}
std::string CompositeReward::GetRewardIconCdnPath() const {
  return AskHeld(GetFirstReward(), &RewardData::GetRewardIconCdnPath);
}
std::string CompositeReward::GetNoBackgroundIconCdnPath() const {
  return AskHeld(GetFirstReward(), &RewardData::GetNoBackgroundIconCdnPath);
}

}  // namespace Zal
