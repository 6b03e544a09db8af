#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "events/championship_events.h"
#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "social/alliance/guild_modules.h"
#include "social/championship/popup_alliance_championship.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void TakeOver(const GetAllianceSave_Response& answer) {
  PlayerSave::Instance().Set(answer.Save.value_or(AllianceSave()));
}

void TakeOver(const AlliancePointsChanged& points) {
  if (AllianceChampionshipManager::IsValid()) AllianceChampionshipManager::Instance().TakeOver(points);
}

void TakeOver(const CollectAllianceReward_Request& request, const CollectAllianceReward_Response& answer) {
  Collect(answer, {.Origin = {.IsPurchase = true}});
  if (AllianceChampionshipManager::IsValid())
    AllianceChampionshipManager::Instance().OnCollected(request, answer.FinalTier);
  EventDelegate::FireAllianceChampionshipEnded(request.AllianceId, answer.RewardId, answer.AlliancePoints,
                                               answer.AlliancePointsContribution, answer.FinalTier);
}

}  // namespace

const Setup CHAMPIONSHIP([](Engine::World& world) {
  DefineCommand<GetAllianceSave_Request>(world, &TakeOver);
  FetchAtStartUp<GetAllianceSave_Request>(world);
  DefineCommand<RequestAllianceInfo_Request>(world);
  DefinePush<AlliancePointsChanged>(world, &TakeOver);
  DefineCommand<CollectAllianceReward_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineManager<AllianceChampionshipManager>(world);
  DefineGuildModule(world, GuildModulePlace::Championship,
                    {.TextKey = "IDS_CHAMPIONSHIP_BUTTON",
                     .Badges = {CallToActionId::ChampionshipReward},
                     .Open = &PopupAllianceChampionship::Open});
  DefineScreenPopup<PopupAllianceChampionship>(world);
});

}  // namespace Zal
