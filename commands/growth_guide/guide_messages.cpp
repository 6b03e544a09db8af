#include "commands/growth_guide/guide_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetGrowthGuideSave_Request> GET_SAVE(CommandIds::GET_GROWTH_GUIDE_SAVE);
const SfcCommand<UpdateGrowthGuide_Request> UPDATE(CommandIds::UPDATE_GROWTH_GUIDE);
const SfcServerMessage<UpdateGGMissions_Response> MISSIONS_CHANGED(CommandIds::UPDATE_GG_MISSIONS);
const SfcCommand<CollectGrowthGuideMission_Request> COLLECT_MISSION(
    CommandIds::COLLECT_GROWTH_GUIDE_MISSION_REWARD, {.Critical = CriticalLevel::Low});
const SfcCommand<CollectGrowthGuideMilestoneReward_Request> COLLECT_MILESTONE(
    CommandIds::COLLECT_GROWTH_GUIDE_MILESTONE_REWARD, {.Critical = CriticalLevel::Low});

const SfcCommand<CheatCompleteAllMissions_Request> COMPLETE_ALL(CommandIds::CHEAT_COMPLETE_ALL_MISSIONS);
const SfcCommand<CheatResetGrowthGuide_Request> RESET(CommandIds::CHEAT_RESET_GG);
const SfcCommand<CheatProgressGGMissions_Request> SET_PROGRESS(CommandIds::CHEAT_PROGRESS_GG_MISSIONS);
const SfcCommand<CheatUpdateGrowthGuideMilestoneProgress_Request> SET_MILESTONES(
    CommandIds::CHEAT_UPDATE_GG_MILESTONE_PROGRESS);
const SfcCommand<CheatAdvanceGrowthGuideDay_Request> ADVANCE_DAYS(CommandIds::CHEAT_ADVANCE_GG_DAYS);

}  // namespace

void GetGrowthGuideSave_Response::Describe(Fields& fields) {
  fields("gg", Save, Optional{});
  fields("inel", Ineligible, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateGrowthGuide_Response::Describe(Fields& fields) {
  fields("gg", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateGGMissions_Response::Describe(Fields& fields) { fields("momi", ModifiedMissions, Optional{}); }

void CollectGrowthGuideMission_Response::Describe(Fields& fields) {
  fields("tid", TrackGuid, Optional{});
  fields("did", DayGuid, Optional{});
  fields("mids", MissionGuids, Optional{});
  fields("gg", Save, Optional{});
  Reward_Response::Describe(fields);
}

void CollectGrowthGuideMission_Request::Describe(Fields& fields) {
  fields("tid", TrackGuid);
  fields("did", DayGuid);
  fields("mids", MissionGuids);
  CriticalRequest::Describe(fields);
}

void CollectGrowthGuideMilestoneReward_Response::Describe(Fields& fields) {
  fields("tid", TrackGuid, Optional{});
  fields("ri", RewardIndex, Optional{});
  fields("gg", Save, Optional{});
  Reward_Response::Describe(fields);
}

void CollectGrowthGuideMilestoneReward_Request::Describe(Fields& fields) {
  fields("tid", TrackGuid);
  fields("ri", RewardIndex);
  CriticalRequest::Describe(fields);
}

void CheatProgressGGMissions_Request::Describe(Fields& fields) {
  fields("a", Amount);
  fields("mguid", MissionGuid);
  fields("t", TransformationType);
  SfcRequestFor::Describe(fields);
}

void CheatUpdateGrowthGuideMilestoneProgress_Request::Describe(Fields& fields) {
  fields("tid", TrackGuid, Optional{});
  fields("mp", MilestoneProgress, Optional{});
  SfcRequestFor::Describe(fields);
}

void CheatAdvanceGrowthGuideDay_Request::Describe(Fields& fields) {
  fields("hours", Hours);
  fields("minutes", Minutes);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
