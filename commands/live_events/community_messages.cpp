/*
 * Gives the community event messages their short keys and ties the requests to their command ids.
 * A message's Describe names its own fields, then hands over to its base class so that the
 * inherited ones are included. The answers and the completion push carry a CommunityEventsSave,
 * where a counter's id leads to its progress and a milestone's index to a reward state. Two small
 * queries read the rewards out of that progress.
 */
#include "commands/live_events/community_messages.h"

#include <algorithm>

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetCommunityEventsSave_Request> GET(CommandIds::GET_COMMUNITY_EVENTS_SAVE);
const SfcCommand<CommunityEventAction_Request> ACTION(CommandIds::COMMUNITY_EVENT_ACTION);
// Alone among the four requests here, this one sets an option, a low critical level; its type
// derives from CriticalRequest where the others derive from SfcRequestFor.
const SfcCommand<CommunityEventCollectReward_Request> COLLECT(CommandIds::COLLECT_COMMUNITY_EVENT_REWARD,
                                                              {.Critical = CriticalLevel::Low});
const SfcCommand<CheatCommunityEventUpdateProgress_Request> CHEAT(CommandIds::CHEAT_COMMUNITY_EVENT_PROGRESS);
const SfcServerMessage<CommunityEventProgressCompleted_Response> COMPLETED(
    CommandIds::COMMUNITY_EVENT_COMPLETED);

}  // namespace

// The last ones stand for all names that this game doesn't know.
EnumerationNames NamesOf(CommunityEventRewardState::CommunityRewardState) {
  // The numbers follow the enum's order, so a new state needs its own row. An unknown name becomes
  // 0, Unavailable, which the queries below count neither as ready nor as collected.
  static constexpr Engine::EnumerationName NAMES[] = {
      {0, "Unavailable"}, {1, "ReadyToCollect"}, {2, "Collected"}, {0, ""}};
  return NAMES;
}
EnumerationNames NamesOf(CommunityEventProgress::CommunityEventState) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "Invalid"}, {1, "Active"}, {2, "Ended"}, {0, ""}};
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
  // An ineligible player gets 0 even if the map says ReadyToCollect. For an eligible one, the
  // states ReadyToCollect, ReadyToCollect and Collected give 2.
  if (!PlayerEligibleForRewards) return 0;
  return std::ranges::count_if(RewardsMap, [](const auto& reward) {
    return reward.second.RewardState == CommunityEventRewardState::CommunityRewardState::ReadyToCollect;
  });
}

bool CommunityEventProgress::AreAllRewardsCollected() const {
  // all_of is true for an empty range, so comparing begin and end keeps an event without rewards
  // from passing as fully collected. Eligibility plays no part here.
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
  // An std::optional, unlike the flags above, so that a progress of 0 differs from none given.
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
  // Adds the save and, through that class, the fields of Command_Response_Results.
  GetCommunityEventsSave_Response::Describe(fields);
}

void CommunityEventProgressCompleted_Response::Describe(Fields& fields) {
  // The push holds its save by value and without Optional{}, whereas the answers hold an
  // std::optional.
  fields("ce", Save);
  CommandEventsResults::Describe(fields);
}

}  // namespace Zal
