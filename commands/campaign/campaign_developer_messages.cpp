#include "commands/campaign/campaign_developer_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<SetCampaignProgression_Request> SET_PROGRESSION(CommandIds::SET_CAMPAIGN_PROGRESSION);
const SfcCommand<ResetCampaignMissionSpecialObjectives_Request> RESET_OBJECTIVES(
    CommandIds::RESET_CAMPAIGN_MISSION_SPECIAL_OBJECTIVES);
const SfcCommand<SetCompleteMissionSpecialObjectives_Request> COMPLETE_OBJECTIVES(
    CommandIds::SET_COMPLETE_MISSION_SPECIAL_OBJECTIVES);
const SfcCommand<CheatCompleteCampaignSpecialObjectives_Request> COMPLETE_IN_BATTLE(
    CommandIds::CHEAT_COMPLETE_SPECIAL_OBJECTIVES);

}  // namespace

void ChangedCampaign_Response::Describe(Fields& fields) {
  fields("cpk", Progression, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetCampaignProgression_Request::Describe(Fields& fields) {
  fields("cmidl", CampaignMissionGuidList, Optional{});
  fields("acmidl", IsAddCampaignMissionGuidList, Optional{});
  SfcRequestFor::Describe(fields);
}

void CheatCompleteCampaignSpecialObjectives_Request::Describe(Fields& fields) {
  fields("cmid", CampaignMissionId);
  fields("soil", SpecialObjectivesIndices, Optional{});
  LoopRequest::Describe(fields);
}

}  // namespace Zal
