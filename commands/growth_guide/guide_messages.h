// What client and server say to one another about the growth guide, which leads new players through their first days.
#pragma once
#include "commands/rewards/reward_answer.h"
#include "data/records/features/growth_guide_save.h"

namespace Zal {

class GetGrowthGuideSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<GrowthGuideSave> Save;
  bool Ineligible = false;  // there is no guide for this player, or not yet
};
class GetGrowthGuideSave_Request : public SfcRequestFor<GetGrowthGuideSave_Response> {};

// The next day may have begun.
class UpdateGrowthGuide_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<GrowthGuideSave> Save;
};
class UpdateGrowthGuide_Request : public SfcRequestFor<UpdateGrowthGuide_Response> {};

// Pushed: the player has come further.
class UpdateGGMissions_Response : public OrvexNet::SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  Orvex::Dictionary<std::string, MissionProgress> ModifiedMissions;  // by GUID
};

class CollectGrowthGuideMission_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::string TrackGuid, DayGuid;
  std::vector<std::string> MissionGuids;
  std::optional<GrowthGuideSave> Save;
};
class CollectGrowthGuideMission_Request : public CriticalRequest<CollectGrowthGuideMission_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TrackGuid, DayGuid;
  std::vector<std::string> MissionGuids;
};

// For enough missions of a track.
class CollectGrowthGuideMilestoneReward_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::string TrackGuid;
  int32_t RewardIndex = 0;
  std::optional<GrowthGuideSave> Save;
};
class CollectGrowthGuideMilestoneReward_Request
    : public CriticalRequest<CollectGrowthGuideMilestoneReward_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TrackGuid;
  int32_t RewardIndex = 0;
};

// --- For developers (backend/framework/developers.h)

class CheatGrowthGuide_Response : public UpdateGrowthGuide_Response {};
// All that there is to do now is done.
class CheatCompleteAllMissions_Request : public SfcRequestFor<CheatGrowthGuide_Response> {};
// The guide begins anew.
class CheatResetGrowthGuide_Request : public SfcRequestFor<CheatGrowthGuide_Response> {};
class CheatProgressGGMissions_Request : public SfcRequestFor<CheatGrowthGuide_Response> {
 public:
  static constexpr const char* ADD = "progress";

  void Describe(Fields& fields) override;
  std::string MissionGuid;
  std::string TransformationType;  // GoalAdjustment, or ADD
  int64_t Amount = 0;
};
class CheatUpdateGrowthGuideMilestoneProgress_Request : public SfcRequestFor<CheatGrowthGuide_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TrackGuid;
  int32_t MilestoneProgress = 0;
};
// The days that are to come do so earlier.
class CheatAdvanceGrowthGuideDay_Request : public SfcRequestFor<CheatGrowthGuide_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t Hours = 0, Minutes = 0;
};

}  // namespace Zal
