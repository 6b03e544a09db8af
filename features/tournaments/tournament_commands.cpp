#include "features/tournaments/tournament_commands.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "core/logging/log_wrapper.h"
#include "events/battle_tab_events.h"
#include "events/player_events.h"
#include "features/rewards/collect.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/tournaments/seasonal_commands.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"
#include "ui/popups/announcements/tournament_popups.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

// A season ends with a popup of its own, which shows the rewards.
constexpr const char* SEASON_RECAP = "PopupSeasonRewardCap";

void TakeOver(const std::optional<TournamentSave>& save) {
  PlayerSave::Instance().Set(save.value_or(TournamentSave()));
}

void BlockInput(bool isBlocked) {
  UIManager::Instance().SetInputsAllBlocked(isBlocked, TournamentEventManager::BLOCKER_ID);
}

}  // namespace

// --- Entering

void GetTournament_Dispatcher::CommandCallBack(const Ptr<GetTournament_Response>& response) {
  if (HasSucceeded(response)) TakeOver(response->Save);
  EventDelegate::FireTournamentLoaded();
}

void SubscribeToTournament_Dispatcher::Fill(SubscribeToTournament_Request& request) {
  request.TournamentEventId = Arguments().getParam<std::string>(TournamentCommandParameters::TOURNAMENT_ID);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void SubscribeToTournament_Dispatcher::CommandCallBack(const Ptr<SubscribeToTournament_Response>& response) {
  if (!HasSucceeded(response)) {
    if (response) {
      LogResult(CommandId, response->Result,
                {{CommandResults::NOT_ENOUGH_RESOURCES,
                  "Don't have enough resource to subscribe to the tournament"},
                 {CommandResults::INVALID, "Invalid request to subscribe to the tournament"}});
    }
    return EventDelegate::FireTournamentSubscribed(nullptr, 0, 0);
  }
  TakeOver(response->Save);
  if (!response->ModifiedResources.empty()) {
    FirebaseAnalyticsManager::TrackHardCashSpent(response->ModifiedResources, "enter_tournament");
    ResourceManager::Instance().SetCurrencies(response->ModifiedResources);
  }
  const auto tournament = TournamentEventManager::Instance().GetTournament(response->SubscribedTournamentId);
  if (tournament) {
    PlayerSave::Instance().Get<TournamentSave>().SetPlayerScore(tournament->TrackingId, response->NewScore);
    if (response->NewScore != 0 && tournament->GetType() == TournamentType::Seasonal)
      BeginSeason(*tournament, *response);
  }
  EventDelegate::FireTournamentSubscribed(tournament, response->NewScore, 0);
}

void SubscribeToTournament_Dispatcher::BeginSeason(const ITournamentEvent& season,
                                                   const SubscribeToTournament_Response& response) {
  PlayerSave::Instance().PlayerStatus->Trophies = static_cast<int32_t>(response.NewScore);
  EventDelegate::FirePlayerTrophiesChangedEvent();
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupTrophyReset::TOURNAMENT_TITLE, season.GetSettings().TournamentTitle);
  parameters->addParam(PopupTrophyReset::TOURNAMENT_IMAGE, season.GetSettings().TournamentImage);
  parameters->addParam(PopupTrophyReset::SEASON_HIGH_SCORE_IS_RESETED, response.IsScoreReset);
  PopupManager::Instance().Show(PopupTrophyReset::POPUP_ID, parameters);
}

// --- Collecting

void EndTournament_Dispatcher::Fill(EndTournament_Request& request) {
  request.TournamentId = Arguments().getParam<std::string>(TournamentCommandParameters::TOURNAMENT_ID);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  BlockInput(true);
}

void EndTournament_Dispatcher::CommandCallBack(const Ptr<EndTournament_Response>& response) {
  if (response && response->Ok) return HandleServerResponse(response->Result, *response);
  BlockInput(false);
  EventDelegate::FireTournamentRewardRedeemed();
}

void EndTournament_Dispatcher::HandleServerResponse(const std::string& status,
                                                    const TournamentResult& result) {
  if (status == CommandResults::WAITING_FOR_ASYNC_RESPONSE) return;
  BlockInput(false);
  if (status != CommandResults::OK) return;
  auto* const progression = PlayerSave::Instance().Get<TournamentSave>().Find(result.EventTrackingId);
  if (progression) {
    progression->RewardCollected = true;
    progression->FinalRank = result.FinalRank;
  }
  EventDelegate::FireTournamentEndedEvent(result.EventTrackingId, result.FinalRank);
  RewardCollection collection = CollectionOf(
      result, {.Origin = {.IsPurchase = true}, .WhenDone = &EventDelegate::FireTournamentRewardRedeemed});
  if (!progression || progression->TournamentType != TournamentType::Seasonal)
    return RewardCollectController::Instance().CollectRewards(std::move(collection));
  const auto parameters = New<Parameters>();
  parameters->addParam("id", result.EventTrackingId);
  parameters->addParam("PlayerTournamentRank", result.FinalRank);
  parameters->addParam("rwl", collection);
  PopupManager::Instance().Show(SEASON_RECAP, parameters);
}

TournamentInterfaceManager::TournamentInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetTournament_Dispatcher>();
  AddCommand<SubscribeToTournament_Dispatcher>();
  AddCommand<EndTournament_Dispatcher>();
  AddCommand<PostTournament_Dispatcher>();
  AddCommand<UpdatePvPSeasonalRank_Dispatcher>();
  AddCommand<UpdatePvPSeasonalWinLossScore_Dispatcher>();
  AddCommand<BrawlCrestConversion_Dispatcher>();
  AddCommand<SetHasSeenBrawlInfo_Dispatcher>();
  AddCommand<GetGuildTotalScoreForFaceOff_Dispatcher>();
}

}  // namespace Zal
