#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "events/mission_events.h"
#include "features/missions/mission_commands.h"
#include "features/missions/mission_v2_manager.h"
#include "features/missions/popup_collect_mission_rewards.h"
#include "session/player/start_up_saves.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup MISSIONS([](Engine::World& world) {
  DefineCommands<MissionV2InterfaceManager>(world);
  DefineManager<MissionV2Manager>(world);
  DefinePopup<PopupCollectMissionV2AllRewards>(world);
  FetchAtStartUp(world, CommandIds::GET_MISSIONV2_SAVE, EventDelegate::MissionV2SaveRetrieved);
});

}  // namespace Zal
