#include "commands/achievements/achievement_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

const SfcCommand<GetAchievementV2List_Request> GET_ACHIEVEMENTS(CommandIds::GET_ACHIEVEMENTV2_LIST);
const SfcCommand<GetAchievementList_Request> GET_STEPS(CommandIds::GET_ACHIEVEMENT_LIST);
const SfcCommand<ClaimAchievementV2_Request> CLAIM_ACHIEVEMENT(CommandIds::CLAIM_ACHIEVEMENTV2,
                                                               {.Critical = CriticalLevel::Low});
const SfcCommand<ClaimAchievement_Request> CLAIM_STEP(CommandIds::CLAIM_ACHIEVEMENT,
                                                      {.Critical = CriticalLevel::Low});
const SfcCommand<CheatAchievementV2Progress_Request> SET_PROGRESS(CommandIds::CHEAT_ACHIEVEMENTV2_PROGRESS);
const SfcServerMessage<UpdateAchievementV2_Response> UPDATE_ACHIEVEMENTS(CommandIds::UPDATE_ACHIEVEMENTV2);
const SfcServerMessage<UpdateAchievement_Response> UPDATE_STEPS(CommandIds::UPDATE_ACHIEVEMENT);

void GetAchievementV2List_Response::Describe(Fields& fields) {
  fields("acm", AchievementMap, Optional{});
  Command_Response_Results::Describe(fields);
}
void GetAchievementList_Response::Describe(Fields& fields) {
  fields("acm", AchievementMap, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateAchievementV2_Response::Describe(Fields& fields) {
  fields("acm", ModifiedAchievements, Optional{});
}
void UpdateAchievement_Response::Describe(Fields& fields) { fields("acm", ModifiedAchievements, Optional{}); }

void ClaimAchievementV2_Response::Describe(Fields& fields) {
  fields("acguid", AchievementGuid, Optional{});
  fields("acm", ModifiedAchievements, Optional{});
  Reward_Response::Describe(fields);
}
void ClaimAchievementV2_Request::Describe(Fields& fields) {
  fields("acguid", AchievementGuid);
  CriticalRequest::Describe(fields);
}

void ClaimAchievement_Response::Describe(Fields& fields) {
  fields("acguid", AchievementGuid, Optional{});
  fields("acm", ModifiedAchievements, Optional{});
  Reward_Response::Describe(fields);
}
void ClaimAchievement_Request::Describe(Fields& fields) {
  fields("acguid", AchievementGuid);
  fields("acst", AchievementStep);
  fields("acsc", AchievementSkipCondition, Optional{});
  CriticalRequest::Describe(fields);
}

void CheatAchievementV2Progress_Request::Describe(Fields& fields) {
  fields("acguid", AchievementGuid, Optional{});
  fields("acsl", AchievementSection, Optional{});
  fields("acat", AchievementAdjustType, Optional{});
  fields("acpv", ProgressValue, Optional{});
  fields("acsa", SetAll, Optional{});
  fields("acic", IsCompleted, Optional{});
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
