#include "core/setup/setup.h"

#include "commands/alliance/mission_messages.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "features/rewards/collect.h"
#include "social/alliance/guild_modules.h"
#include "social/alliance_missions/guild_mission_manager.h"
#include "social/alliance_missions/popup_guild_mission.h"
#include "social/alliance_missions/popup_guild_missions.h"
#include "social/alliance_missions/popup_tier_infos.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void TakeOver(const GuildMissionsChanged& missions) {
  if (GuildMissionManager::IsValid()) GuildMissionManager::Instance().TakeOver(missions);
}

// The state that they change comes by itself.
template <class Answer>
void Show(const Answer& answer) {
  Collect(answer);
}

void ShowUpgrade(const ClaimGuildMissionTierUpgrade_Request& request,
                 const ClaimGuildMissionTierUpgrade_Response& answer) {
  if (!GuildMissionManager::IsValid()) return Show(answer);
  GuildMissionManager::Instance().OnUpgraded(request.GuildMissionTierTrackKey, CollectionOf(answer));
}

}  // namespace

const Setup ALLIANCE_MISSIONS([](Engine::World& world) {
  DefineCommand<GetGuildMissionList_Request>(world);
  DefinePush<GuildMissionsChanged>(world, &TakeOver);
  DefineCommand<ClaimGuildMission_Request>(world, &Show<ClaimGuildMission_Response>,
                                           {.WaitsForAnswer = true});
  DefineCommand<ClaimGuildMissionTierUpgrade_Request>(world, &ShowUpgrade, {.WaitsForAnswer = true});
  DefineCommand<ClaimGuildMissionTier_Request>(world, &Show<ClaimGuildMissionTier_Response>,
                                               {.WaitsForAnswer = true});
  DefineManager<GuildMissionManager>(world);
  DefineGuildModule(world, GuildModulePlace::Missions,
                    {.TextKey = "IDS_GUILDMISSION_BUTTON",
                     .Badges = {CallToActionId::GuildMissions},
                     .Open = &PopupGuildMissions::Open});
  DefinePopup<PopupGuildMission>(world);
  DefineScreenPopup<PopupGuildMissions>(world);
  DefineScreenPopup<PopupTierInfos>(world);
});

}  // namespace Zal
