// What client and server say to one another about missions: what the player has to do, what he has done of it, and what
// he gets for it. The answers are taken over in features/missions/mission_answers.h.
#pragma once
#include "commands/missions/goal_adjustment.h"
#include "commands/missions/mission_v2_save.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

class GetMissionV2Save_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<MissionV2Save> Save;
  // Those that have begun since the player was told last, by the period's GUID, and by the live event's tracking id.
  std::map<std::string, std::vector<std::string>> NewTimePeriodMissions;
  std::vector<std::string> NewGlimraMissions;
};
class GetMissionV2Save_Request : public SfcRequestFor<GetMissionV2Save_Response> {};

// Pushed: the player has come further.
class UpdateMissionV2_Response : public OrvexNet::SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::map<std::string, MissionV2TimePeriodProgress>
      ModifiedTimePeriodMissions;  // with the changed missions only
  MissionsByGuid ModifiedGlimraMissions;
};

// For one mission: of a period, or of a live event.
class ClaimMissionV2Reward_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::string TimePeriodGuid, MissionGuid, TrackingId;
  std::optional<MissionV2Progress> MissionProgress;
};
class ClaimMissionV2Reward_Request : public CriticalRequest<ClaimMissionV2Reward_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TimePeriodGuid, MissionGuid, TrackingId;
};

// For enough missions of a period.
class ClaimMissionV2BonusReward_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  bool IsBonusCollected = false;
  std::string TimePeriodGuid;
};
class ClaimMissionV2BonusReward_Request : public CriticalRequest<ClaimMissionV2BonusReward_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TimePeriodGuid;
};

// Everything that is ready.
class ClaimMissionV2AllRewards_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::optional<MissionV2Save> Save;
};
class ClaimMissionV2AllRewards_Request : public CriticalRequest<ClaimMissionV2AllRewards_Response> {};

// Another mission in place of one.
class RerollMissionV2_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<MissionV2Save> Save;
  std::vector<TypeAmount> NewResourcesValues;
  std::string MissionTimePeriod, MissionBeenRerolled;
};
class RerollMissionV2_Request : public OperationRequest<RerollMissionV2_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TimePeriodGuid, MissionGuid;
};

// --- For developers (backend/framework/developers.h)

class CheatMissionV2Progress_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<MissionV2Save> Save;
};
class CheatMissionV2Progress_Request : public SfcRequestFor<CheatMissionV2Progress_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TimePeriodGuid, MissionGuid, TrackingId;
  bool AffectsAllInTimePeriod = false;  // without a period, all of live events
  std::string MissionAdjustType;        // GoalAdjustment
  int64_t ProgressValue = 0;
};

// Of one of the player's periods.
class MissionPeriodCheat : public SfcRequestFor<CheatMissionV2Progress_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TimePeriodGuid;
};
class CheatMissionV2ResetRerolls_Request : public MissionPeriodCheat {};
class CheatMissionV2AdjustStreakStep_Request : public MissionPeriodCheat {
 public:
  void Describe(Fields& fields) override;
  int32_t StreakStepDelta = 0;
};
class CheatMissionV2AdjustTimePeriodRefresh_Request : public MissionPeriodCheat {
 public:
  void Describe(Fields& fields) override;
  int64_t RefreshTimeValue = 0;  // when the next missions come, in milliseconds since 1970
};

}  // namespace Zal
