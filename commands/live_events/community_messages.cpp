#include "commands/live_events/community_messages.h"

#include <algorithm>

namespace Zal {

namespace {

const SfcCommand<GetCommunityEventsSave_Request> GET("j.cgces");
const SfcCommand<CommunityEventAction_Request> ACTION("j.ccea");
const SfcCommand<CommunityEventCollectReward_Request> COLLECT("j.ccecr", {.Critical = CriticalLevel::Low});
const SfcCommand<CheatCommunityEventUpdateProgress_Request> CHEAT("j.ccceup");
const SfcServerMessage<CommunityEventProgressCompleted_Response> COMPLETED("j.cepc");

}  // namespace

EnumerationNames NamesOf(CommunityEventRewardState::CommunityRewardState) {
  static constexpr auto NAMES = NumberedNames("Unavailable", "ReadyToCollect", "Collected");
  return NAMES;
}
EnumerationNames NamesOf(CommunityEventProgress::CommunityEventState) {
  static constexpr auto NAMES = NumberedNames("Invalid", "Active", "Ended");
  return NAMES;
}

void CommunityEventRewardState::Describe(Fields& fields) { fields("rs", RewardState, Optional{}); }

void CommunityEventProgress::Describe(Fields& fields) {
  fields("cet", CounterEndTimestamp, Optional{});
  fields("cp", CommunityProgress, Optional{});
  fields("cpg", CommunityProgressGoal, Optional{});
  fields("pp", PlayerProgress, Optional{});
  fields("per", PlayerEligibleForRewards, Optional{});
  fields("es", EventState, Optional{});
  fields("rs", RewardsMap, Optional{});
  fields("nepls", NewEventPopupLastSeen, Optional{});
  fields("nepsc", NewEventPopupSeenCount, Optional{});
  fields("tropls", TimeRunningOutPopupLastSeen, Optional{});
  fields("eeps", EventEndedPopupSeen, Optional{});
  fields("he", HubEntered, Optional{});
  fields("mps", MinimumProgressionSeen, Optional{});
  fields("pscp", PreviouslySeenCommunityProgress, Optional{});
}

int64_t CommunityEventProgress::GetReadyToCollectRewardsCount() const {
  return std::ranges::count_if(RewardsMap, [](const auto& reward) {
    return reward.second.RewardState == CommunityEventRewardState::CommunityRewardState::ReadyToCollect;
  });
}

bool CommunityEventProgress::AreAllRewardsCollected() const {
  return RewardsMap.begin() != RewardsMap.end() && std::ranges::all_of(RewardsMap, [](const auto& reward) {
           return reward.second.RewardState == CommunityEventRewardState::CommunityRewardState::Collected;
         });
}

void CommunityEventsSave::Describe(Fields& fields) { fields("epm", EventsProgressMap, Optional{}); }

void GetCommunityEventsSave_Response::Describe(Fields& fields) {
  fields("ce", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void CommunityEventAction_Request::Describe(Fields& fields) {
  fields("cui", CounterUniqueId);
  fields("neps", NewEventPopupSeen, Optional{});
  fields("trops", TimeRunningOutPopupSeen, Optional{});
  fields("eeps", EventEndedPopupSeen, Optional{});
  fields("he", HubEntered, Optional{});
  fields("mps", MinimumProgressionSeen, Optional{});
  fields("ef", EventFinished, Optional{});
  fields("pscp", PreviouslySeenCommunityProgress, Optional{});
  SfcRequestFor::Describe(fields);
}

void CommunityEventCollectReward_Request::Describe(Fields& fields) {
  fields("cui", CounterUniqueId);
  fields("ri", RewardId, Optional{});
  CriticalRequest::Describe(fields);
}

void CommunityEventCollectReward_Response::Describe(Fields& fields) {
  fields("cui", CounterUniqueId, Optional{});
  fields("ce", Save, Optional{});
  Reward_Response::Describe(fields);
}

void CheatCommunityEventUpdateProgress_Request::Describe(Fields& fields) {
  fields("cui", CounterUniqueId);
  fields("cpi", CommunityProgressIncrement, Optional{});
  fields("ppi", PlayerProgressIncrement, Optional{});
  fields("mrs", ModifiedRewardStates, Optional{});
  SfcRequestFor::Describe(fields);
}

void CheatCommunityEventUpdateProgress_Response::Describe(Fields& fields) {
  fields("cui", CounterUniqueId, Optional{});
  GetCommunityEventsSave_Response::Describe(fields);
}

void CommunityEventProgressCompleted_Response::Describe(Fields& fields) {
  fields("ce", Save);
  CommandEventsResults::Describe(fields);
}

}  // namespace Zal
