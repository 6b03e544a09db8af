// How the player's alliance stands in a championship, and what he gets for it. A championship goes by the id of its
// leaderboard.
#pragma once
#include "commands/rewards/reward_answer.h"

namespace Zal {

// What the player has of past championships.
struct AllianceProgression {
  void Describe(Fields& fields);
  std::string EventId;
  bool RewardCollected = false;
  int64_t FinalTierIndex = 0;
};
struct AllianceSave : Engine::Object {
  void Describe(Fields& fields);
  bool HasCollected(int64_t scoreId) const;
  void SetCollected(int64_t scoreId, const std::string& eventId, int64_t tier);
  std::map<std::string, AllianceProgression> Progressions;  // by the championship
};

class GetAllianceSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<AllianceSave> Save;
};
class GetAllianceSave_Request : public SfcRequestFor<GetAllianceSave_Response> {};

// Answered by AlliancePointsChanged.
class RequestAllianceInfo_Response : public Command_Response_Results {};
class RequestAllianceInfo_Request : public SfcRequestFor<RequestAllianceInfo_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t ScoreId = 0;
};

struct AllianceContributor {
  void Describe(Fields& fields);
  int64_t Account = 0, Points = 0;
};
struct AllianceContributors {
  void Describe(Fields& fields);
  std::vector<AllianceContributor> All;
};
// Doesn't say of which championship: it is the one that was asked for last.
class AlliancePointsChanged : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::string Result;
  int64_t SubmittedScore = 0, TotalScore = 0;  // the player's, and that of his alliance
  AllianceContributors Contributors;
  std::string ExpectedRewardGuid;
  int32_t ExpectedTierLevel = -1;
};

class CollectAllianceReward_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::string RewardId, EventTrackingId;
  int64_t AlliancePoints = 0, AlliancePointsContribution = 0;
  int64_t FinalTier = -1;
};
// Pushed when the server needs more time for that (WAITING_FOR_ASYNC_RESPONSE).
class PostCollectAllianceReward_Response : public CommandEventsResults, public RewardAnswer {
 public:
  void Describe(Fields& fields) override;
  std::string RewardId, EventTrackingId;
  int64_t AlliancePoints = 0, AlliancePointsContribution = 0;
  int64_t FinalTier = -1;
};
class CollectAllianceReward_Request
    : public OperationRequest<CollectAllianceReward_Response,
                              CriticalRequest<CollectAllianceReward_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string AllianceId;  // the event's tracking id
  int64_t ScoreId = 0;
};

// For developers: brings points to the alliance, or says whether the player has had his reward.
struct AllianceChanges {
  void Describe(Fields& fields);
  bool RewardCollected = false;
};
class AddAlliancePoints_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  bool RewardCollectedModified = false;
};
class AddAlliancePoints_Request : public CriticalRequest<AddAlliancePoints_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t ScoreId = 0, Score = 0;
  std::string TournamentId;  // in which they were earned; empty for none
  bool IsCheater = false;
  std::optional<AllianceChanges> Modifications;
};

}  // namespace Zal
