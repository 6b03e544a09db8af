// What all else is worth to goals: resources, incubators, scents, and other goals that were reached.
#include <algorithm>

#include "backend/framework/login.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/play_deeds.h"
#include "backend/goals/present_amount.h"
#include "backend/player/daily_limits.h"
#include "backend/player/map_objects.h"
#include "backend/rewards/payout.h"
#include "data/records/achievements/mission_filters.h"
#include "data/records/achievements/mission_requirements.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// --- Resources and what is done with them

bool IsOf(const CollectResourceRequirement& asked, int32_t typeId) {
  // A link that can't be resolved gives null, and then no resource matches.
  const auto resource = asked.ResourceType.GetNoWarning();
  return resource && resource->TypeId == typeId;
}

// Totals only grow: spending doesn't lower what was collected. Requirements for the current value
// are skipped here, as PresentAmount reads those from the player's resources.
void Gain(const ResourceGained& gain, const CollectResourceRequirement& asked, Tally& tally) {
  const bool counts = asked.TargetAmountType == CollectResourceRequirement::AmountType::TotalCollected;
  if (counts && IsOf(asked, gain.TypeId)) tally.Add(gain.Amount);
}

// The counterpart of Gain: a requirement has one amount type, so a deed can't move it through both
// handlers.
void Spend(const ResourceSpent& spent, const CollectResourceRequirement& asked, Tally& tally) {
  const bool counts = asked.TargetAmountType == CollectResourceRequirement::AmountType::TotalExpended;
  if (counts && IsOf(asked, spent.TypeId)) tally.Add(spent.Amount);
}

void UseScent(const ScentUsed& scent, const ScentsUseRequirement& asked, Tally& tally) {
  const auto& meant = asked.RequiredScents;
  // An empty list means that any scent counts; otherwise the scent's GUID must be among the links.
  if (meant.empty() || Engine::Contains(meant, scent.Resource, &DataLink<PheromoneResourceData>::Guid))
    tally.Add(1);
}

void OpenSupplyDrop(const SupplyDropOpened& drop, const SupplyDepotCollectionRequirement& asked,
                    Tally& tally) {
  // One way only: a requirement that doesn't ask for event drops accepts those of events, too.
  if (asked.TargetIsEventSD && !drop.IsOfEvent) return;
  const int64_t session = tally.Player.Get<Login>().SessionCount;
  if (asked.InSameSession) {
    // The session's number is the key, which keeps the drops of one session apart from those of
    // another.
    tally.AddWithin(std::to_string(session), 1);
  } else {
    tally.Add(1);
  }
}

// Incubators have no rarity of their own, so that none passes a filter for one.
bool Passes(const IncubatorRequirement& asked) {
  // A missing list and an empty one both mean no restriction.
  return !asked.IncubatorCategoryFilterList || asked.IncubatorCategoryFilterList->IncubatorFilters.empty();
}

void StartIncubator(const IncubatorStarted&, const ActivateIncubatorRequirement& asked, Tally& tally) {
  if (Passes(asked)) tally.Add(1);
}
void SpeedUpIncubator(const IncubatorSpedUp&, const SpeedupIncubatorRequirement& asked, Tally& tally) {
  if (Passes(asked)) tally.Add(1);
}
void OpenIncubator(const IncubatorOpened& opened, const CollectingIncubatorRequirement& asked, Tally& tally) {
  using Type = CollectingIncubatorRequirement::IncubatorType;
  const Type type = asked.RequiredIncubatorType;
  // Type::Any accepts each incubator; any other value has to equal the opened type.
  if (Passes(asked) && (type == Type::Any || type == opened.Type)) tally.Add(1);
}

void Advance(const RecruitAdvanced& recruit, const ReferredFriendProgressRequirement& asked, Tally& tally) {
  // Higher tiers count as well, so a friend who skips the target tier isn't lost. With a target of
  // 3, tier 2 is ignored, while tiers 3 and 4 both arrive under the same account as key, which
  // lets the tally tell one friend from another.
  if (recruit.Tier >= asked.TargetFriendshipProgressTier) tally.AddEach(std::to_string(recruit.Account), 1);
}

void LogIn(const DayBegun&, const DailyLoginRequirement&, Tally& tally) { tally.Add(1); }

void ReceiveSkin(const CollectibleReceived& received, const CreatureSkinAcquiredRequirement&, Tally& tally) {
  // Collectibles of all kinds arrive here. Whether the GUID resolves to a skin's record tells
  // skins from the rest.
  if (DataLink<CreatureSkinData>(received.Guid).GetNoWarning()) tally.Add(1);
}

// --- Missions

struct MissionFacts {
  // A reference into the deed, so these facts must not outlive it; the handlers build them only
  // for the length of one call.
  const std::string& Period;
  // Stays empty for bonuses and streaks, whose deeds carry no section type.
  std::optional<MissionSectionType> Type;
  bool IsSpecial = false;
};

// The filters are joined by and, while the periods within one filter are alternatives. Without a
// list, or with an empty one, each mission passes.
bool Passes(const MissionRequirement& asked, const MissionFacts& mission) {
  const auto passes = [&mission](const Ptr<MissionV2Filter>& filter) {
    if (const auto some = filter.As<MissionV2TimePeriodDurationFilter>()) {
      return Engine::Contains(some->SpecifiedTimeDuration, mission.Period,
                              &DataLink<MissionV2TimePeriodData>::Guid);
    }
    if (const auto some = filter.As<MissionV2IsSpecialFilter>())
      return some->ShouldBeSpecialMission == mission.IsSpecial;
    // The last kind that is known: a filter of another kind gives null here and fails, so a new
    // kind blocks progress until it is handled above.
    const auto some = filter.As<MissionV2TypeFilter>();
    return some && some->SpecifiedMissionType == mission.Type;
  };
  return !asked.MissionV2FilterList ||
         std::ranges::all_of(asked.MissionV2FilterList->MissionV2Filters, passes);
}

void ClaimMission(const MissionClaimed& mission, const CompleteMissonV2Requirement& asked, Tally& tally) {
  if (Passes(asked, {mission.Period, mission.Type, mission.IsSpecial})) tally.Add(1);
}
void ClaimBonus(const MissionBonusClaimed& bonus, const CollectMissionV2BonusRewardRequirement& asked,
                Tally& tally) {
  if (Passes(asked, {bonus.Period})) tally.Add(1);
}
void Reroll(const MissionRerolled& mission, const RerollMissionV2Requirement& asked, Tally& tally) {
  // IsSpecial stays false, so a filter that asks for special missions turns rerolls away.
  if (Passes(asked, {mission.Period, mission.Type})) tally.Add(1);
}
void MoveStreak(const MissionStreakMoved& streak, const ReachMissionV2StreakRequirement& asked,
                Tally& tally) {
  // Step is a position already reached, not an increase: steps 1, 2 and 3 mean a streak of 3 and
  // must not be summed to 6.
  if (Passes(asked, {streak.Period})) tally.AddBest(streak.Step);
}

// --- The pass and the guide

void GainPassPoints(const PassExperienceGained& gain, const CollectBattlePassExperienceRequirement& asked,
                    Tally& tally) {
  // Within one pass the points are kept under the pass's event as key; otherwise those of all
  // passes run into one total.
  if (asked.InSamePass) {
    tally.AddWithin(gain.Pass, gain.Amount);
  } else {
    tally.Add(gain.Amount);
  }
}
void ReachPassStep(const PassStepReached& step, const CompleteBattlePassNodesRequirement& asked,
                   Tally& tally) {
  if (asked.InSamePass) {
    // One deed can stand for several steps, so Steps is added instead of 1.
    tally.AddWithin(step.Pass, step.Steps);
  } else {
    tally.Add(step.Steps);
  }
}
// Counts whole passes: of all the steps, only the last one adds anything.
void FinishPass(const PassStepReached& step, const CompleteBattlePassRequirement&, Tally& tally) {
  if (step.IsLast) tally.Add(1);
}
void FinishGuideMission(const GuideMissionDone&, const CompleteGGMissionForTheDayRequirement&, Tally& tally) {
  tally.Add(1);
}

}  // namespace

// A handler's first two parameters name the deed and the requirement that it serves, so
// registering it is all that is needed. A handler missing from this list is not called.
const Area OTHER_GOALS([](Deeds& deeds) {
  Count(deeds, &Gain);
  Count(deeds, &Spend);
  Count(deeds, &UseScent);
  Count(deeds, &OpenSupplyDrop);
  Count(deeds, &StartIncubator);
  Count(deeds, &SpeedUpIncubator);
  Count(deeds, &OpenIncubator);
  Count(deeds, &LogIn);
  Count(deeds, &Advance);
  Count(deeds, &ReceiveSkin);
  Count(deeds, &ClaimMission);
  Count(deeds, &ClaimBonus);
  Count(deeds, &Reroll);
  Count(deeds, &MoveStreak);
  Count(deeds, &GainPassPoints);
  // Both take PassStepReached, so one deed can move goals for steps and goals for finished passes.
  Count(deeds, &ReachPassStep, &FinishPass);
  Count(deeds, &FinishGuideMission);
});

}  // namespace Backend
