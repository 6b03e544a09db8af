/*
 * Builds rewards out of the descriptors nested in a list and answers for the list by adding up its
 * entries. An incubator reads itself as a list first and then adds its picture, models and sound.
 * Since RewardFactory makes the entries and may make lists again, reading and sums go through all
 * levels, while the battle pass methods look only at the direct entries.
 */
#include "commands/rewards/reward_list.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "commands/rewards/reward_factory.h"
#include "commands/rewards/single_rewards.h"
#include "content/audio/audio_event.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"

namespace Zal {

namespace {

bool IsBattlePassXp(const Ptr<Reward>& reward) { return bool(reward.As<RewardBattlePassXp>()); }

// Leaves the asset alone when the map names none.
template <class T, class Loaded>
void ReadAsset(const GameServerMap& map, std::string_view key, Loaded& asset) {
  std::string guid;
  if (!map.Read(key, guid)) return;
  const auto identifier = AssetsManager::Instance().GetAssetIdentifier(guid);
  asset = AssetBundleManager::Instance().LoadAssetSync<T>(identifier);
}

}  // namespace

void RewardListBase::Read(const GameServerMap& networkObject) {
  // This comes first because the entries below take over the AdPlacementId that it reads.
  Reward::Read(networkObject);
  const auto* received = networkObject.Find(RewardParameters::REWARD_ARRAY);
  // Without an array the present list stays; an array, even an empty one, replaces it.
  if (!received || received->IsNull()) return;
  RewardList.clear();
  for (const OrvexNet::SessionValue& descriptor : *received->ToList()) {
    const auto* map = descriptor.If<Ptr<GameServerMap>>();
    // An entry that isn't a map becomes a null descriptor, which the factory logs and answers with
    // null, so the other entries still get in.
    const Ptr<Reward> reward = RewardFactory::CreateRewardFrom(map ? *map : nullptr);
    if (!reward) continue;
    reward->AdPlacementId = AdPlacementId;
    RewardList.push_back(reward);
  }
}

int32_t RewardListBase::GetRewardSize() const {
  int32_t size = 0;
  for (const Ptr<Reward>& reward : RewardList) size += reward->GetRewardSize();
  return size;
}

int64_t RewardListBase::GetRewardAmount() const {
  int64_t amount = 0;
  for (const Ptr<Reward>& reward : RewardList) amount = Orvex::AddWrapping(amount, reward->GetRewardAmount());
  return amount;
}

std::vector<Ptr<Creature>> RewardListBase::GetDiscoveredCreatures() const {
  std::vector<Ptr<Creature>> creatures;
  for (const Ptr<Reward>& reward : RewardList) {
    const auto found = reward->GetDiscoveredCreatures();
    creatures.insert(creatures.end(), found.begin(), found.end());
  }
  return creatures;
}

bool RewardListBase::OnlyContainsBattlePassXPRewards() const {
  return std::all_of(RewardList.begin(), RewardList.end(), &IsBattlePassXp);
}

void RewardListBase::RemoveBattlePassXPRewards() { std::erase_if(RewardList, &IsBattlePassXp); }

void RewardIncubator::Read(const GameServerMap& networkObject) {
  RewardListBase::Read(networkObject);
  ReadText(networkObject, RewardParameters::IncubatorImg, ImageName);
  ReadAsset<Engine::SceneObject>(networkObject, RewardParameters::IncubatorModel, Model);
  ReadAsset<SimpleAudioEvent>(networkObject, RewardParameters::IncubatorOpenSfx, OpenSfx);
  ReadAsset<Engine::SceneObject>(networkObject, RewardParameters::CustomVisual, CustomVisual);
  networkObject.Read(RewardParameters::RewardId, RewardId);
}

std::string RewardIncubator::GetDescriptiveRewardName() const {
  // An empty path is caught here, so that TrimImageName doesn't warn about it. A path such as
  // a/.png trims to nothing, and then the type serves as the name.
  const std::string name = ImageName.empty() ? "" : TrimImageName();
  return name.empty() ? RewardType : name;
}

std::string RewardIncubator::TrimImageName() const {
  const size_t start = ImageName.rfind('/') + 1;  // 0 without a folder
  const size_t end = ImageName.rfind('.');
  // In incubators/Rare.png start is 11 and end is 15, which gives Rare. In v1.2/Rare the last dot,
  // at 2, lies before start, at 5, so it belongs to a folder and the whole path is returned.
  if (end != std::string::npos && end >= start) return ImageName.substr(start, end - start);
  LogWrapper::LogWarning("Could not trim Incubator name properly");
  return ImageName;
}

}  // namespace Zal
