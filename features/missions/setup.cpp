#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "features/missions/mission_answers.h"
#include "features/missions/mission_v2_manager.h"
#include "features/missions/popup_collect_mission_rewards.h"
#include "session/player/start_up_saves.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup MISSIONS([](Engine::World& world) {
  DefineCommand<GetMissionV2Save_Request>(world, &TakeOver);
  DefinePush<UpdateMissionV2_Response>(world, &TakeOver);
  DefineCommand<ClaimMissionV2Reward_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<ClaimMissionV2BonusReward_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<ClaimMissionV2AllRewards_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<RerollMissionV2_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  FetchAtStartUp<GetMissionV2Save_Request>(world);
  DefineManager<MissionV2Manager>(world);
  DefinePopup<PopupCollectMissionV2AllRewards>(world);
});

}  // namespace Zal
