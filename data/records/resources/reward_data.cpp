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

Ptr<RewardData> RewardByLevel::GetFirstRewardFromRewardList() const {
  const Ptr<RewardData> reward = GetRewardData();
  if (!reward) return nullptr;
  const std::vector<RewardItemValue> preview = reward->GetRewardPreview();
  return preview.empty() ? nullptr : preview.front().Reward;
}

Orvex::Dictionary<std::string, Ptr<RewardData>> RewardByLevel::GetRewardsDict() {
  Orvex::Dictionary<std::string, Ptr<RewardData>> rewards;
  for (const DataLink<RewardData>& link : LevelTable) {
    const Ptr<RewardData> reward = link.Get();
    rewards.Add(link.Guid, reward);
    if (!reward) continue;
    for (const auto& [guid, below] : reward->GetRewardsDict()) rewards.Add(guid, below);
  }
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

std::optional<AssetIdentifier> RewardByLevel::GetRewardIconAssetId() const {
  const Ptr<RewardData> first = GetFirstRewardFromRewardList();
  return first ? first->GetRewardIconAssetId() : std::nullopt;
}
std::optional<AssetIdentifier> RewardByLevel::GetNoBackgroundIconAssetId() const {
  const Ptr<RewardData> first = GetFirstRewardFromRewardList();
  return first ? first->GetNoBackgroundIconAssetId() : std::nullopt;
}
std::string RewardByLevel::GetRewardIconCdnPath() const {
  const Ptr<RewardData> first = GetFirstRewardFromRewardList();
  return first ? first->GetRewardIconCdnPath() : "";
}
std::string RewardByLevel::GetNoBackgroundIconCdnPath() const {
  const Ptr<RewardData> first = GetFirstRewardFromRewardList();
  return first ? first->GetNoBackgroundIconCdnPath() : "";
}

}  // namespace Zal
