#include "commands/missions/mission_v2_save.h"

#include <algorithm>
#include <cmath>

#include "data/framework/assets_manager.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/reward_list.h"

namespace Zal {

using Engine::Optional;

namespace {

void AddMultiplied(RewardList& sum, const Ptr<RewardList>& rewards, float multiplier) {
  for (RewardItem item : rewards ? rewards->List : std::vector<RewardItem>()) {
    if (multiplier != 1 && item.Quantity) {
      const auto amount = static_cast<float>(item.Quantity->GetValue(0));
      item.Quantity = New<FixedQuantity>(static_cast<int32_t>(std::lround(amount * multiplier)));
    }
    sum.List.push_back(item);
  }
}

}  // namespace

void MissionV2TimePeriodProgress::Describe(Fields& fields) {
  fields("et", EndTime, Optional{});
  fields("rru", RerollsUsed, Optional{});
  fields("sms", StreakStep, Optional{});
  fields("bc", BonusClaimed, Optional{});
  fields("mm", MissionsMap, Optional{});
}

int32_t MissionV2TimePeriodProgress::GetCompletedMissions() const {
  return static_cast<int32_t>(std::ranges::count_if(MissionsMap, [](const auto& mission) {
    return mission.second.Is(MissionV2Progress::State::Complete);
  }));
}

float MissionV2TimePeriodProgress::StreakMultiplier(const MissionV2TimePeriodData& period) const {
  if (!period.StreakMultiplier || period.StreakMultiplier->StepList.empty()) return 1;
  const auto& steps = period.StreakMultiplier->StepList;
  return steps[std::clamp<int64_t>(StreakStep, 0, std::ssize(steps) - 1)];
}

Ptr<RewardList> MissionV2TimePeriodProgress::RewardsOf(const MissionV2Data& mission,
                                                       const MissionV2TimePeriodData& period) const {
  const auto rewards = New<RewardList>();
  AddMultiplied(*rewards, period.ExtraReward.GetNoWarning(), 1);
  const bool isOnlyBonus = period.StreakMultiplier && period.StreakMultiplier->OnlyBonus;
  AddMultiplied(*rewards, mission.Reward.GetNoWarning(), isOnlyBonus ? 1 : StreakMultiplier(period));
  return rewards;
}

Ptr<RewardList> MissionV2TimePeriodProgress::BonusOf(const Ptr<RewardList>& bonus,
                                                     const MissionV2TimePeriodData& period) const {
  const auto rewards = New<RewardList>();
  AddMultiplied(*rewards, bonus, StreakMultiplier(period));
  return rewards;
}

void MissionV2Save::Describe(Fields& fields) {
  fields("mtpm", MissionTimePeriodMap, Optional{});
  fields("mdm", MissionGlimraMap, Optional{});
}

MissionV2TimePeriodProgress* MissionV2Save::GetTimePeriodProgress(const std::string& timePeriodGuid) {
  const auto period = MissionTimePeriodMap.find(timePeriodGuid);
  return period == MissionTimePeriodMap.end() ? nullptr : &period->second;
}

MissionV2Progress* MissionV2Save::GetMissionProgress(const std::string& timePeriodGuid,
                                                     const std::string& missionGuid) {
  MissionV2TimePeriodProgress* const period = GetTimePeriodProgress(timePeriodGuid);
  if (!timePeriodGuid.empty() && !period) return nullptr;
  MissionsByGuid& missions = period ? period->MissionsMap : MissionGlimraMap;
  const auto mission = missions.find(missionGuid);
  return mission == missions.end() ? nullptr : &mission->second;
}

std::vector<std::pair<std::string, std::string>> MissionV2Save::Update(
    const std::map<std::string, MissionV2TimePeriodProgress>& modifiedPeriods,
    const MissionsByGuid& modifiedGlimraMissions) {
  using State = MissionV2Progress::State;
  std::vector<std::pair<std::string, std::string>> ready;
  const auto update = [&](const std::string& period, const MissionsByGuid& modified) {
    for (const auto& [guid, progress] : modified) {
      MissionV2Progress* const saved = GetMissionProgress(period, guid);
      if (!saved) continue;
      if (saved->Is(State::InProgress) && progress.Is(State::ReadyToCollect))
        ready.emplace_back(period, guid);
      *saved = progress;
    }
  };
  for (const auto& [guid, period] : modifiedPeriods) update(guid, period.MissionsMap);
  update("", modifiedGlimraMissions);
  return ready;
}

}  // namespace Zal
