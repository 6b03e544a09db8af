#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "events/championship_events.h"
#include "features/live_events/live_events.h"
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

template <class Told>
void TakeOverReward(const CollectAllianceReward_Request& request, const Told& told) {
  EventDelegate::FireAllianceChampionshipStartRewardRedeem();
  Collect(told, {.Origin = {.IsPurchase = true},
                 .WhenDone = &EventDelegate::FireAllianceChampionshipRewardRedeemed});
  if (AllianceChampionshipManager::IsValid())
    AllianceChampionshipManager::Instance().OnCollected(request, told.FinalTier);
  EventDelegate::FireAllianceChampionshipEnded(request.AllianceId, told.RewardId, told.AlliancePoints,
                                               told.AlliancePointsContribution, told.FinalTier);
}
void TakeOver(const CollectAllianceReward_Request& request, const CollectAllianceReward_Response& answer) {
  TakeOverReward(request, answer);
}
// The server took longer, and says only the championship's name.
void TakeOver(const PostCollectAllianceReward_Response& told) {
  if (told.Result != CommandResults::OK) return;
  CollectAllianceReward_Request request;
  request.AllianceId = told.EventTrackingId;
  for (const auto& championship : LiveEvents<IAllianceChampionshipEvent>::Running())
    if (championship->TrackingId == told.EventTrackingId)
      request.ScoreId = championship->CurrentLeaderboardId;
  TakeOverReward(request, told);
}

}  // namespace

const Setup CHAMPIONSHIP([](Engine::World& world) {
  DefineCommand<GetAllianceSave_Request>(world, &TakeOver);
  RaiseWithAnswers<GetAllianceSave_Request>(world, &EventDelegate::FireAllianceSaveLoaded);
  FetchAtStartUp<GetAllianceSave_Request>(world, StartUpSave::MayFail);
  DefineCommand<RequestAllianceInfo_Request>(world);
  DefinePush<AlliancePointsChanged>(world, &TakeOver);
  DefineCommand<CollectAllianceReward_Request>(world, &TakeOver,
                                               {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefinePush<PostCollectAllianceReward_Response>(world, &TakeOver);
  DefineManager<AllianceChampionshipManager>(world);
  DefineGuildModule(world, GuildModulePlace::Championship,
                    {.TextKey = "IDS_CHAMPIONSHIP_BUTTON",
                     .Badges = {CallToActionId::ChampionshipReward},
                     .Open = &PopupAllianceChampionship::Open});
  DefineScreenPopup<PopupAllianceChampionship>(world);
});

}  // namespace Zal
