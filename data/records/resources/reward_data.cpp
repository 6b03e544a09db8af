#include "data/records/resources/reward_data.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/records/resources/resource_type_data.h"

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

std::vector<RewardItemValue> RewardData::GetRewardPreview() {
  return {{New<FixedQuantity>(1), shared_from_this()}};
}

void RewardData::AddWithAllBelow(RewardsByGuid& rewards, const DataLink<RewardData>& link) {
  const Ptr<RewardData> reward = link.Get();
  rewards.Add(link.Guid, reward);
  if (!reward) return;
  for (const auto& [guid, below] : reward->GetRewardsDict()) rewards.Add(guid, below);
}

Ptr<RewardItem> RewardItem::Clone() const {
  auto clone = New<RewardItem>();
  clone->Quantity = Quantity->Clone();
  clone->Reward.Guid = Reward.Guid;
  return clone;
}

Ptr<RewardData> RewardByLevel::GetRewardData() const {
  const size_t level = std::max(RunningGame::Current().PlayerLevel(), 1);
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
  const Ptr<RewardData> reward = GetRewardData();
  return reward ? reward->GetRewardPreview() : std::vector<RewardItemValue>();
}

RewardData::ResourceAmounts RewardByLevel::GetMaxResource() {
  const Ptr<RewardData> reward = GetRewardData();
  return reward ? reward->GetMaxResource() : ResourceAmounts();
}

Ptr<RewardData> CompositeReward::FirstInPreview(const Ptr<RewardData>& reward) {
  const auto preview = reward ? reward->GetRewardPreview() : std::vector<RewardItemValue>();
  return preview.empty() ? nullptr : preview.front().Reward;
}

std::optional<AssetIdentifier> CompositeReward::GetRewardIconAssetId() const {
  const Ptr<RewardData> first = GetFirstReward();
  return first ? first->GetRewardIconAssetId() : std::nullopt;
}
std::optional<AssetIdentifier> CompositeReward::GetNoBackgroundIconAssetId() const {
  const Ptr<RewardData> first = GetFirstReward();
  return first ? first->GetNoBackgroundIconAssetId() : std::nullopt;
}
std::string CompositeReward::GetRewardIconCdnPath() const {
  const Ptr<RewardData> first = GetFirstReward();
  return first ? first->GetRewardIconCdnPath() : "";
}
std::string CompositeReward::GetNoBackgroundIconCdnPath() const {
  const Ptr<RewardData> first = GetFirstReward();
  return first ? first->GetNoBackgroundIconCdnPath() : "";
}

}  // namespace Zal
