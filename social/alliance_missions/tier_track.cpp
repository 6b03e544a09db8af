#include "social/alliance_missions/tier_track.h"

#include <algorithm>

#include "core/util/sprite_constant.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {

template <class T>
Ptr<T> At(const std::vector<Ptr<T>>& list, int32_t index) {
  return index >= 0 && index < std::ssize(list) ? list[size_t(index)] : nullptr;
}

Ptr<Tier> MakeTier(const GuildMissionTierProgress& progress) {
  const auto data = DataLink<TierData>(progress.TierGuid).GetNoWarning();
  if (!data) return nullptr;
  const auto tier = New<Tier>();
  tier->Progress = progress;
  tier->Data = data;
  for (const auto& done : progress.ItemProgress) {
    GuildMission& mission = tier->Missions.emplace_back();
    mission.Progress = done;
    mission.Item = At(data->TierItemList, done.MissionIndex);
    if (mission.Item) mission.Objective = At(mission.Item->ObjectiveList, done.ObjectiveIndex);
  }
  return tier;
}

}  // namespace

// --- A mission

GuildMission::GuildMissionState GuildMission::State() const {
  if (!IsCompleted()) return GuildMissionState::Progress;
  return Progress.IsCollectedMissionReward ? GuildMissionState::Collected : GuildMissionState::ReadyToCollect;
}

float GuildMission::ShareOf(int64_t amount, float least) const {
  if (Total() < 1) return 1;
  return amount < 1 ? 0 : std::clamp(float(amount) / float(Total()), least, 1.0f);
}

// The server may have chosen others than the data has.
Ptr<RewardList> GuildMission::Rewards() const {
  const auto chosen = DataLink<RewardList>(Progress.ObjectiveRewardGUID).GetNoWarning();
  return chosen || !Item ? chosen : Item->ObjectiveReward.GetNoWarning();
}

// --- A tier

Tier::GuildTierState Tier::State() const {
  if (Progress.IsCollectedTier) return GuildTierState::Collected;
  if (Progress.IsCompletedTier && !Progress.IsUpgradedTier) return GuildTierState::ReadyToUpgrade;
  return IsOld ? GuildTierState::ReadyToCollect : GuildTierState::None;
}

size_t Tier::CountCompleted() const {
  return size_t(std::ranges::count_if(Missions, &GuildMission::IsCompleted));
}

Ptr<RewardData> Tier::Incubator() const {
  const auto chosen = DataLink<RewardData>(Progress.IncubatorRewardGUID).GetNoWarning();
  return chosen ? chosen : Ptr<RewardData>(Data->IncubatorReward.GetNoWarning());
}

std::string StarsOf(size_t tier) {
  const std::string star(SpriteConstant::SPRITE_STAR);
  return tier == 0 ? "" : tier % 2 == 1 ? star : star + star;
}

// --- A track

Ptr<TierTrack> TierTrack::Make(const std::string& key, const GuildMissionTierTrackProgress& progress) {
  const auto track = New<TierTrack>();
  track->Key = key;
  track->Guid = progress.TierTrackGuid;
  track->Data = DataLink<TierTrackData>(progress.TierTrackGuid).GetNoWarning();
  track->IsOld = Engine::Contains(key, GuildMissionsChanged::OLD);
  track->LastEarnedTime = progress.LastEarnedTime;
  for (const auto& told : progress.GuildMissionTierList) {
    const Ptr<Tier> tier = MakeTier(told);
    if (!tier) continue;
    tier->IsOld = track->IsOld;
    track->Tiers.push_back(tier);
  }
  return track->Data && !track->Tiers.empty() ? track : nullptr;
}

size_t TierTrack::Reached() const {
  const auto next =
      std::ranges::find_if_not(Tiers, [](const auto& tier) { return tier->Progress.IsUpgradedTier; });
  return size_t(next - Tiers.begin());
}

size_t TierTrack::ActiveIndex() const { return std::min(Reached(), Tiers.size() - 1); }

bool TierTrack::IsTierTrackCollected() const {
  return std::ranges::any_of(Tiers, [](const auto& tier) { return tier->Progress.IsCollectedTier; });
}

}  // namespace Zal
