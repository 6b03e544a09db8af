// What client and game server say to one another about community events (data/records/events/community_event.h).
#pragma once
#include "base/values/dictionary.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

struct CommunityEventRewardState {
  enum class CommunityRewardState { Unavailable, ReadyToCollect, Collected };
  void Describe(Fields& fields);
  CommunityRewardState RewardState{};
};
EnumerationNames NamesOf(CommunityEventRewardState::CommunityRewardState);

// How far a counter is, and the player's part in it.
struct CommunityEventProgress {
  enum class CommunityEventState { Invalid, Active, Ended };
  void Describe(Fields& fields);
  int64_t CounterEndTimestamp = 0;  // milliseconds since 1970
  int64_t CommunityProgress = 0, CommunityProgressGoal = 0;
  int64_t PlayerProgress = 0;
  bool PlayerEligibleForRewards = false;
  CommunityEventState EventState{};
  Orvex::Dictionary<std::string, CommunityEventRewardState> RewardsMap;  // by the milestone's index

  // --- What the player has seen. Times in milliseconds since 1970
  int64_t NewEventPopupLastSeen = 0, NewEventPopupSeenCount = 0;
  int64_t TimeRunningOutPopupLastSeen = 0;
  bool EventEndedPopupSeen = false;
  bool HubEntered = false;
  bool MinimumProgressionSeen = false;
  int64_t PreviouslySeenCommunityProgress = 0;

  // None while his part is too small.
  int64_t GetReadyToCollectRewardsCount() const;
  bool AreAllRewardsCollected() const;
};
EnumerationNames NamesOf(CommunityEventProgress::CommunityEventState);

class CommunityEventsSave : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  const CommunityEventProgress* Find(const std::string& counter) const {
    return EventsProgressMap.Find(counter);
  }
  Orvex::Dictionary<std::string, CommunityEventProgress> EventsProgressMap;  // by the counter's id
};

class GetCommunityEventsSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<CommunityEventsSave> Save;
};
class GetCommunityEventsSave_Request : public SfcRequestFor<GetCommunityEventsSave_Response> {};

// What the player has seen.
class CommunityEventAction_Response : public GetCommunityEventsSave_Response {};
class CommunityEventAction_Request : public SfcRequestFor<CommunityEventAction_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CounterUniqueId;
  bool NewEventPopupSeen = false, TimeRunningOutPopupSeen = false, EventEndedPopupSeen = false;
  bool HubEntered = false, MinimumProgressionSeen = false;
  bool EventFinished = false;
  std::optional<int64_t> PreviouslySeenCommunityProgress;
};

class CommunityEventCollectReward_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::string CounterUniqueId;
  std::optional<CommunityEventsSave> Save;
};
class CommunityEventCollectReward_Request : public CriticalRequest<CommunityEventCollectReward_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CounterUniqueId;
  std::string RewardId;  // the milestone's index
};

// For developers: so much more of both, and whether rewards are there, by their milestones' indexes.
class CheatCommunityEventUpdateProgress_Response : public GetCommunityEventsSave_Response {
 public:
  void Describe(Fields& fields) override;
  std::string CounterUniqueId;
};
class CheatCommunityEventUpdateProgress_Request
    : public SfcRequestFor<CheatCommunityEventUpdateProgress_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CounterUniqueId;
  int64_t CommunityProgressIncrement = 0, PlayerProgressIncrement = 0;
  std::map<std::string, std::string> ModifiedRewardStates;  // names of CommunityRewardState
};

// Pushed: the last milestone is reached.
class CommunityEventProgressCompleted_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  CommunityEventsSave Save;
};

}  // namespace Zal
