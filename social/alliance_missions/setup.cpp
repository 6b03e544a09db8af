#include "core/setup/setup.h"

#include "commands/alliance/mission_messages.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "events/alliance_events.h"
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
  EventDelegate::FireUpdateGuildMissions(missions);
}

// The state that they change comes by itself.
void ShowMission(const ClaimGuildMission_Response& answer) {
  EventDelegate::FireGuildMissionRewardReadyToCollect(true);
  EventDelegate::FireGuildMissionRewardStartToCollect();
  Collect(answer, {.WhenDone = &EventDelegate::FireGuildMissionRewardDoneToCollect});
}

void ShowTier(const ClaimGuildMissionTier_Response& answer) {
  EventDelegate::FireGuildMissionTierRewardReadyToCollect(true);
  EventDelegate::FireGuildMissionTierRewardStartToCollect();
  Collect(answer, {.WhenDone = &EventDelegate::FireGuildMissionTierRewardDoneToCollect});
}

void ShowUpgrade(const ClaimGuildMissionTierUpgrade_Request& request,
                 const ClaimGuildMissionTierUpgrade_Response& answer) {
  EventDelegate::FireGuildMissionTierUpgradeReadyToCollect(true);
  EventDelegate::FireGuildMissionTierUpgradeStartToCollect();
  const RewardCollection how{.WhenDone = &EventDelegate::FireGuildMissionTierUpgradeDoneToCollect};
  if (!GuildMissionManager::IsValid()) return void(Collect(answer, how));
  GuildMissionManager::Instance().OnUpgraded(request.GuildMissionTierTrackKey, CollectionOf(answer, how));
}

void RaiseWithClaims(Engine::World& world) {
  RaiseWithAnswers<ClaimGuildMission_Request>(world, &EventDelegate::FireGuildMissionClaimed);
  RaiseWithAnswers<ClaimGuildMissionTier_Request>(world, &EventDelegate::FireGuildMissionTierClaimed);
  RaiseWithAnswers<ClaimGuildMissionTierUpgrade_Request>(world, &EventDelegate::FireGuildMissionTierUpgraded);
  RaiseWithRefusals<ClaimGuildMission_Request>(
      world, [] { EventDelegate::FireGuildMissionRewardReadyToCollect(false); });
  RaiseWithRefusals<ClaimGuildMissionTier_Request>(
      world, [] { EventDelegate::FireGuildMissionTierRewardReadyToCollect(false); });
  RaiseWithRefusals<ClaimGuildMissionTierUpgrade_Request>(
      world, [] { EventDelegate::FireGuildMissionTierUpgradeReadyToCollect(false); });
}

}  // namespace

const Setup ALLIANCE_MISSIONS([](Engine::World& world) {
  DefineCommand<GetGuildMissionList_Request>(world);
  DefinePush<GuildMissionsChanged>(world, &TakeOver);
  DefineCommand<ClaimGuildMission_Request>(world, &ShowMission,
                                           {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<ClaimGuildMissionTierUpgrade_Request>(
      world, &ShowUpgrade, {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<ClaimGuildMissionTier_Request>(world, &ShowTier,
                                               {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  RaiseWithClaims(world);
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
