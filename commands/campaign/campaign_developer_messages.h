// By these, developers change how far they are in the campaign. Other servers refuse them.
#pragma once
#include "commands/campaign/campaign_progression.h"
#include "commands/framework/messages.h"
#include "commands/framework/network_command.h"

namespace Zal {

class ChangedCampaign_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<CampaignProgression> Progression;
};

// Missions are won, or were never fought.
class SetCampaignProgression_Response : public ChangedCampaign_Response {};
class SetCampaignProgression_Request : public SfcRequestFor<SetCampaignProgression_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> CampaignMissionGuidList;
  bool IsAddCampaignMissionGuidList = false;
};

// Special objectives of missions, by their places in the missions' records; all of them when none is named.
template <class Response>
class MissionObjectivesRequest : public SfcRequestFor<Response> {
 public:
  void Describe(Fields& fields) override {
    fields("cmidl", CampaignMissionIds);
    fields("soil", SpecialObjectivesIndices, Optional{});
    SfcRequestFor<Response>::Describe(fields);
  }
  std::vector<std::string> CampaignMissionIds;
  std::vector<int64_t> SpecialObjectivesIndices;
};
class ResetCampaignMissionSpecialObjectives_Response : public ChangedCampaign_Response {};
class ResetCampaignMissionSpecialObjectives_Request
    : public MissionObjectivesRequest<ResetCampaignMissionSpecialObjectives_Response> {};
class SetCompleteMissionSpecialObjectives_Response : public ChangedCampaign_Response {};
class SetCompleteMissionSpecialObjectives_Request
    : public MissionObjectivesRequest<SetCompleteMissionSpecialObjectives_Response> {};

// In the battle that he fights.
class CheatCompleteCampaignSpecialObjectives_Response : public Command_Response_Results {};
class CheatCompleteCampaignSpecialObjectives_Request
    : public LoopRequest<CheatCompleteCampaignSpecialObjectives_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CampaignMissionId;
  std::vector<int64_t> SpecialObjectivesIndices;
};

}  // namespace Zal
