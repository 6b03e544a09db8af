#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "events/mission_events.h"
#include "features/missions/mission_answers.h"
#include "features/missions/mission_v2_manager.h"
#include "features/missions/popup_collect_mission_rewards.h"
#include "features/missions/popup_mission_reroll.h"
#include "features/missions/popup_missions.h"
#include "session/player/start_up_saves.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup MISSIONS([](Engine::World& world) {
  DefineCommand<GetMissionV2Save_Request>(world, &TakeOver);
  DefinePush<UpdateMissionV2_Response>(world, &TakeOver);
  DefineCommand<ClaimMissionV2Reward_Request>(world, &TakeOver,
                                              {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<ClaimMissionV2BonusReward_Request>(world, &TakeOver,
                                                   {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<ClaimMissionV2AllRewards_Request>(world, &TakeOver,
                                                  {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  RaiseWithRefusals<ClaimMissionV2Reward_Request>(world, &EventDelegate::FireMissionV2ClaimFailed);
  RaiseWithRefusals<ClaimMissionV2BonusReward_Request>(world, &EventDelegate::FireMissionV2ClaimFailed);
  RaiseWithRefusals<ClaimMissionV2AllRewards_Request>(world, &EventDelegate::FireMissionV2ClaimFailed);
  DefineCommand<RerollMissionV2_Request>(world, &TakeOver,
                                         {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  FetchAtStartUp<GetMissionV2Save_Request>(world);
  DefineManager<MissionV2Manager>(world);
  DefinePopup<PopupCollectMissionV2AllRewards>(world);
  DefinePopup<PopupMissions>(world);
  DefinePopup<PopupMissionReroll>(world);
  DefineMapButton(world, MapButtonPlace::Missions,
                  {.TextKey = "IDS_MISSIONS",
                   .Badges = {CallToActionId::MissionV2Tab},
                   .Open = &PopupMissions::Open,
                   .IsThere = &MissionV2Manager::IsMissionActive});
});

}  // namespace Zal
