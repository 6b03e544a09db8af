/*
 * Answers what the player has finished and may collect in the growth guide, and takes in new
 * mission progress. Questions about a track are built from its days, and those from counts of
 * mission states, so nothing derived is stored by the queries. Milestone rewards are the
 * exception: they compare the track's own count of completed missions with the authored amounts,
 * matched by index. Update is the only method here that changes progress.
 */
#include "data/records/features/growth_guide_save.h"

#include <algorithm>

#include "data/records/features/growth_guide_data.h"
#include "engine/core/contains.h"

namespace Zal {

using Engine::Optional;
using State = MissionProgress::State;

void GrowthGuideOfferSave::Describe(Fields& fields) {
  fields("prch", Purchased, Optional{});
  fields("expt", ExpirationTimer, Optional{});
  fields("itemid", StoreItemGuid, Optional{});
}

// --- Days

void GrowthGuideDaySave::Describe(Fields& fields) {
  fields("ggmp", GrowthGuideMissionProgresses, Optional{});
  fields("ofrs", GrowthGuideOffers, Optional{});
  fields("dut", DayUnlockTimer, Optional{});
  fields("dayc", DayComplete, Optional{});
}

int32_t GrowthGuideDaySave::CountMissions(State state) const {
  return static_cast<int32_t>(std::ranges::count_if(
      GrowthGuideMissionProgresses, [state](const auto& mission) { return mission.second.Is(state); }));
}

bool GrowthGuideDaySave::IsComplete() const {
  // Missions in any other state don't hold the day open, and a day with no missions counts as
  // complete. The stored DayComplete flag isn't consulted.
  return CountMissions(State::InProgress) + CountMissions(State::ReadyToCollect) == 0;
}

// --- The track

void GrowthGuideTrackSave::Describe(Fields& fields) {
  fields("ggds", GrowthGuideDaySaves, Optional{});
  fields("mc", GGMissionsCompleted, Optional{});
  fields("cri", CollectedRewardIndexes, Optional{});
  fields("fini", Finished, Optional{});
}

bool GrowthGuideTrackSave::IsComplete(int64_t now) const {
  // The unlock test is needed because a day that hasn't begun has no missions yet and would pass
  // as complete. A track without days is complete too.
  return std::ranges::all_of(GrowthGuideDaySaves, [now](const auto& day) {
    return day.second.IsUnlocked(now) && day.second.IsComplete();
  });
}

bool GrowthGuideTrackSave::HasCollectedReward(int32_t index) const {
  return Engine::Contains(CollectedRewardIndexes, index);
}

bool GrowthGuideTrackSave::CanCollectReward(const GGMilestoneData& milestones, int32_t index) const {
  const auto needed = milestones.GetRequirementAmountList();
  // The bounds come first because they guard the subscript. cmp_less compares the signed index
  // with the unsigned size without converting either. With amounts 3, 6 and 10 and 7 missions
  // completed, indexes 0 and 1 can be collected unless they already were, and 2 can't.
  return index >= 0 && std::cmp_less(index, needed.size()) && needed[size_t(index)] <= GGMissionsCompleted &&
         !HasCollectedReward(index);
}

bool GrowthGuideTrackSave::HasUncollectedMilestoneReward(const GGMilestoneData& milestones) const {
  for (int32_t i = 0; std::cmp_less(i, milestones.MilestoneNodeList.size()); i++)
    if (CanCollectReward(milestones, i)) return true;
  return false;
}

bool GrowthGuideTrackSave::HasUncollectedMissionReward() const {
  // One mission that is ready to collect is enough, on whichever day.
  return std::ranges::any_of(GrowthGuideDaySaves, [](const auto& day) {
    return day.second.CountMissions(State::ReadyToCollect) > 0;
  });
}

// --- The whole

void GrowthGuideSave::Describe(Fields& fields) { fields("trksv", TrackSaves, Optional{}); }

// Looks through every day of every track, so a mission that several days share is updated in each.
// GGMissionsCompleted and DayComplete are left as they are.
void GrowthGuideSave::Update(const Orvex::Dictionary<std::string, MissionProgress>& modified) {
  for (auto& [_, track] : TrackSaves) {
    for (auto& [guid, day] : track.GrowthGuideDaySaves) {
      // Find adds no entry, so progress of unrelated missions can't enter the save. A match is
      // replaced whole, not merged.
      for (const auto& [mission, progress] : modified)
        if (auto* const saved = day.GrowthGuideMissionProgresses.Find(mission)) *saved = progress;
    }
  }
}

}  // namespace Zal
