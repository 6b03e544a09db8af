#include "commands/returning/welcome_back_save.h"

#include <algorithm>

#include "engine/core/contains.h"

namespace Zal {

using Engine::Optional;

void WBReturnerPass::Describe(Fields& fields) {
  fields("csi", CurrentStepIndex, Optional{});
  fields("cmp", CurrentMissionPoints, Optional{});
  fields("pst", PassStartTimestamp, Optional{});
  fields("pet", PassExpiryTimestamp, Optional{});
  fields("pil", PlayerInitialLevel, Optional{});
  fields("pps", PointsPerStep, Optional{});
  fields("pop", PlayerOwnsPass, Optional{});
  fields("lss", LastStepSeen, Optional{});
  fields("frtid", FreeRewardTrackGuid, Optional{});
  fields("prtid", PaidRewardTrackGuid, Optional{});
  fields("frc", FreeRewardsCollected, Optional{});
  fields("prc", PaidRewardsCollected, Optional{});
}

const RewardStep* WBReturnerPass::FindStep(const std::string& trackGuid, int32_t step) const {
  if (trackGuid.empty() || (trackGuid != FreeRewardTrackGuid && trackGuid != PaidRewardTrackGuid))
    return nullptr;
  const auto track = DataLink<RewardTrackData>(trackGuid).GetNoWarning();
  const bool isThere = track && step >= 0 && std::cmp_less(step, track->Track.size());
  return isThere && track->Track[size_t(step)].IsValid() ? &track->Track[size_t(step)] : nullptr;
}

bool WBReturnerPass::CanCollect(const std::string& trackGuid, int32_t step) const {
  const bool isPaid = trackGuid == PaidRewardTrackGuid;
  const auto& collected = isPaid ? PaidRewardsCollected : FreeRewardsCollected;
  return step < CurrentStepIndex && (!isPaid || PlayerOwnsPass) &&
         !collected.contains(std::to_string(step)) && HasSomethingNew(trackGuid, step);
}

bool WBReturnerPass::HasSomethingNew(const std::string& trackGuid, int32_t step) const {
  const RewardStep* const given = FindStep(trackGuid, step);
  const auto reward = given ? given->Reward.GetNoWarning() : nullptr;
  // Something else may take the place of what he has.
  return reward && (!reward->ContainsAllOwnedCollectibles() ||
                    RewardItemValue::GetAlternateRewardData({nullptr, reward}).Reward != reward);
}

int32_t WBReturnerPass::GetStepCount() const {
  size_t steps = 0;
  for (const std::string& guid : {FreeRewardTrackGuid, PaidRewardTrackGuid}) {
    const auto track = DataLink<RewardTrackData>(guid).GetNoWarning();
    if (track) steps = std::max(steps, track->Track.size());
  }
  return static_cast<int32_t>(steps);
}

bool WBReturnerPass::AddMissionPoints(int32_t points) {
  const int32_t former = CurrentStepIndex, needed = std::max(PointsPerStep, 1);
  for (CurrentMissionPoints += points; CurrentMissionPoints >= needed && CurrentStepIndex < GetStepCount();
       CurrentMissionPoints -= needed)
    CurrentStepIndex++;
  if (CurrentStepIndex >= GetStepCount()) CurrentMissionPoints = 0;
  return CurrentStepIndex > former;
}

bool WelcomeBackSave::Welcomes(const char* feature, const std::string& trackingId) const {
  const auto found = FeatureMap.find(feature);
  const std::string campaign = found == FeatureMap.end() ? "" : found->second.QuenlowCampaignId;
  return !campaign.empty() && Engine::Contains(trackingId, campaign);
}

void WelcomeBackFeature::Describe(Fields& fields) { fields("pci", QuenlowCampaignId, Optional{}); }

void WelcomeBackTimeTrack::Describe(Fields& fields) {
  fields("ts", Timestamp, Optional{});
  fields("te", TimeElapsed, Optional{});
}

void WelcomeBackSave::Describe(Fields& fields) {
  fields("fm", FeatureMap, Optional{});
  fields("lstt", LastSessionTimeTrack, Optional{});
  fields("rpo", ReturnerPass, Optional{});
}

}  // namespace Zal
