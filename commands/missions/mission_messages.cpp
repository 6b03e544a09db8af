#include "commands/missions/mission_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetMissionV2Save_Request> GET_SAVE(CommandIds::GET_MISSIONV2_SAVE);
const SfcServerMessage<UpdateMissionV2_Response> UPDATE(CommandIds::UPDATE_MISSIONV2);
const SfcCommand<ClaimMissionV2Reward_Request> CLAIM(CommandIds::CLAIM_MISSIONV2_REWARD,
                                                     {.Critical = CriticalLevel::Low});
const SfcCommand<ClaimMissionV2BonusReward_Request> CLAIM_BONUS(CommandIds::CLAIM_MISSIONV2_BONUS,
                                                                {.Critical = CriticalLevel::Low});
const SfcCommand<ClaimMissionV2AllRewards_Request> CLAIM_ALL(CommandIds::CLAIM_MISSIONV2_ALL_REWARDS,
                                                             {.Critical = CriticalLevel::Low});
const SfcCommand<RerollMissionV2_Request> REROLL(CommandIds::REROLL_MISSIONV2);
const SfcCommand<CheatMissionV2Progress_Request> CHEAT(CommandIds::CHEAT_MISSIONV2_PROGRESS);
const SfcCommand<CheatMissionV2ResetRerolls_Request> RESET_REROLLS(CommandIds::CHEAT_MISSIONV2_RESET_REROLLS);
const SfcCommand<CheatMissionV2AdjustStreakStep_Request> ADJUST_STREAK(
    CommandIds::CHEAT_MISSIONV2_ADJUST_STREAK_STEP);
const SfcCommand<CheatMissionV2AdjustTimePeriodRefresh_Request> REFRESH_PERIOD(
    CommandIds::CHEAT_MISSIONV2_TIME_PERIOD_REFRESH);

}  // namespace

void GetMissionV2Save_Response::Describe(Fields& fields) {
  fields("mv2", Save, Optional{});
  fields("ntpm", NewTimePeriodMissions, Optional{});
  fields("ndm", NewGlimraMissions, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateMissionV2_Response::Describe(Fields& fields) {
  fields("mtpm", ModifiedTimePeriodMissions, Optional{});
  fields("mdm", ModifiedGlimraMissions, Optional{});
}

void ClaimMissionV2Reward_Response::Describe(Fields& fields) {
  fields("tpguid", TimePeriodGuid, Optional{});
  fields("mguid", MissionGuid, Optional{});
  fields("tid", TrackingId, Optional{});
  fields("mprog", MissionProgress, Optional{});
  Reward_Response::Describe(fields);
}

void ClaimMissionV2Reward_Request::Describe(Fields& fields) {
  fields("tpguid", TimePeriodGuid, Optional{});
  fields("mguid", MissionGuid, Optional{});
  fields("tid", TrackingId, Optional{});
  CriticalRequest::Describe(fields);
}

void ClaimMissionV2BonusReward_Response::Describe(Fields& fields) {
  fields("icb", IsBonusCollected, Optional{});
  fields("tpguid", TimePeriodGuid, Optional{});
  Reward_Response::Describe(fields);
}

void ClaimMissionV2BonusReward_Request::Describe(Fields& fields) {
  fields("tpguid", TimePeriodGuid);
  CriticalRequest::Describe(fields);
}

void ClaimMissionV2AllRewards_Response::Describe(Fields& fields) {
  fields("mv2", Save, Optional{});
  Reward_Response::Describe(fields);
}

void RerollMissionV2_Response::Describe(Fields& fields) {
  fields("mv2", Save, Optional{});
  fields("res", NewResourcesValues, Optional{});
  fields("tpguid", MissionTimePeriod, Optional{});
  fields("mbr", MissionBeenRerolled, Optional{});
  Command_Response_Results::Describe(fields);
}

void RerollMissionV2_Request::Describe(Fields& fields) {
  fields("mguid", MissionGuid, Optional{});
  fields("tpguid", TimePeriodGuid, Optional{});
  OperationRequest::Describe(fields);
}

void CheatMissionV2Progress_Response::Describe(Fields& fields) {
  fields("mv2", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void CheatMissionV2Progress_Request::Describe(Fields& fields) {
  fields("tpguid", TimePeriodGuid, Optional{});
  fields("mguid", MissionGuid, Optional{});
  fields("tid", TrackingId, Optional{});
  fields("mcait", AffectsAllInTimePeriod, Optional{});
  fields("mcat", MissionAdjustType, Optional{});
  fields("mcpv", ProgressValue, Optional{});
  SfcRequestFor::Describe(fields);
}

void MissionPeriodCheat::Describe(Fields& fields) {
  fields("tpguid", TimePeriodGuid, Optional{});
  SfcRequestFor::Describe(fields);
}
void CheatMissionV2AdjustStreakStep_Request::Describe(Fields& fields) {
  fields("ssd", StreakStepDelta, Optional{});
  MissionPeriodCheat::Describe(fields);
}
void CheatMissionV2AdjustTimePeriodRefresh_Request::Describe(Fields& fields) {
  fields("mcrtv", RefreshTimeValue, Optional{});
  MissionPeriodCheat::Describe(fields);
}

}  // namespace Zal
