#include "features/community_events/community_reports.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "analytics/live_events/live_event_facts.h"

namespace Zal {

namespace {

// The milestone towards which all players go, from 1 on; the last one when all are passed.
int64_t StepOf(const CommunityEvent& event, const CommunityEventProgress& progress) {
  const auto& steps = event.CommunityEventObject->MilestoneSteps;
  const int64_t passed = std::ranges::count_if(
      steps, [&](const auto& step) { return step->MilestoneGoalAmount < progress.CommunityProgress; });
  return std::min<int64_t>(passed + 1, std::ssize(steps));
}

void Log(AnalyticsUtilities::EventEntry entry, const CommunityEvent& event,
         EventDelegate::Properties report) {
  AddLiveEvent(report, event);
  AnalyticsUtilities::LogEvent(entry, std::move(report));
}

}  // namespace

void ReportCommunityEvent(const CommunityEvent& event, const CommunityEventProgress& before,
                          const CommunityEventProgress& now) {
  const int64_t step = StepOf(event, now), given = now.PlayerProgress - before.PlayerProgress;
  const bool isComplete = now.CommunityProgress >= now.CommunityProgressGoal;
  if (!before.HubEntered && now.HubEntered)
    Log(&TrackingConfiguration::CommunityEventsFirstHubEntry, event,
        {{"current_community_challenge_step", step}});
  if (!before.PlayerEligibleForRewards && now.PlayerEligibleForRewards)
    Log(&TrackingConfiguration::CommunityEventsMinimumParticipationReached, event,
        {{"amount_contributed", given}, {"current_community_challenge_step", step}});
  if (given > 0 && now.PlayerEligibleForRewards)
    Log(&TrackingConfiguration::CommunityEventsContribution, event,
        {{"amount_contributed", given},
         {"current_community_challenge_step", step},
         {"max_community_challenge_steps", int64_t(event.CommunityEventObject->MilestoneSteps.size())},
         {"is_community_challenge_complete", isComplete}});
  if (!before.AreAllRewardsCollected() && now.AreAllRewardsCollected())
    Log(&TrackingConfiguration::CommunityEventsFinalRewardCollected, event,
        {{"total_amount_contributed", now.PlayerProgress}, {"is_community_challenge_complete", isComplete}});
}

}  // namespace Zal
