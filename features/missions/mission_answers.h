// What the server's answers change for the client. The folder's setup says which request each belongs to.
#pragma once
#include "commands/missions/mission_messages.h"

namespace Zal {

void TakeOver(const GetMissionV2Save_Response& answer);        // EventDelegate::MissionV2SaveRetrieved
void TakeOver(const CheatMissionV2Progress_Response& answer);  // the same, for devtools/menus/goals
void TakeOver(const UpdateMissionV2_Response& event);          // MissionsV2Updated
// The next three also show the rewards.
void TakeOver(const ClaimMissionV2Reward_Response& answer);       // MissionV2Claimed
void TakeOver(const ClaimMissionV2BonusReward_Response& answer);  // MissionV2BonusClaimedEvent
void TakeOver(const ClaimMissionV2AllRewards_Response& answer);   // MissionV2SaveRetrieved
void TakeOver(const RerollMissionV2_Response& answer);            // MissionV2Rerolled

}  // namespace Zal
