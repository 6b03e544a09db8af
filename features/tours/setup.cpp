#include "core/setup/setup.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "commands/framework/define_command.h"
#include "commands/tours/tour_messages.h"
#include "core/setup/definitions.h"
#include "events/campaign_events.h"
#include "events/game_state_events.h"
#include "features/live_events/glimra_event_extensions.h"
#include "features/live_events/glimra_event_manager.h"
#include "features/tours/popup_tour_battle_objective.h"
#include "features/tours/popup_tour_celebration.h"
#include "features/tours/popup_tour_info.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_manager.h"
#include "features/tours/tour_map_scene_strategy.h"
#include "features/tours/tour_reports.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"
#include "session/states/current_state.h"
#include "session/states/node_map_states.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

TourSave& Save() { return PlayerSave::Instance().Get<TourSave>(); }

void Replace(const std::optional<TourSave>& save) {
  if (save) PlayerSave::Instance().Set(*save);
  EventDelegate::FireTourSaveRetrieved(New<TourSave>(Save()));
}

// It has ended while the player was away. Its season may go on.
Engine::Task<> ReportEnd(std::string tourId) {
  const auto season = co_await GlimraEventManager::Instance().GetPastBattleEvent(std::move(tourId));
  if (season && GlimraEventExtensions::HasEnded(*season)) TourReports::End(*season);
}

void TakeOver(const Ptr<GetTourSave_Response>& answer) {
  if (!answer) return;
  Replace(answer->Save);
  if (!HasSucceeded(answer)) return;
  if (answer->NewlyExpired && GlimraEventManager::IsValid()) ReportEnd(answer->ExpiredTour).Forget();
  if (IsAt(GameState::TourMap)) EventDelegate::FireNodeMapLoadingEndedEvent();
}

void TakeOver(const ReplayTour_Response& answer) {
  if (!answer.NewResourcesValues.empty()) {
    FirebaseAnalyticsManager::TrackHardCashSpent(answer.NewResourcesValues, "purchase_tour_replay");
    ResourceManager::Instance().SetCurrencies(answer.NewResourcesValues);
  }
  if (!answer.Save) return;
  PopupManager::Instance().CloseAllPopup(PopupTag::Tour);
  const bool isByButton = std::exchange(TourManager::Instance().IsReplayByButton, false);
  if (const auto tour = TourHelper::GetTourBattleEvent()) {
    TourSave before = Save();
    before.ReplayCount++;  // the reports count the one that begins
    TourReports::EndTrack(*tour, before);
    if (isByButton) TourReports::ReplayByButton(*tour, before);
    TourReports::BeginTrack(*tour, *answer.Save);
  }
  Replace(answer.Save);
  EventDelegate::FireReplayTourEvent(New<TourSave>(Save()));
  EventDelegate::FireNodeMapLoadingEndedEvent();  // the map is built anew
}

void TakeOverRestored(const TourRestoreCreature_Request& request,
                      const Ptr<TourRestoreCreature_Response>& answer) {
  if (!answer) return;
  if (!HasSucceeded(answer)) return EventDelegate::FireTourCreatureRestoreEvent(false, request.CreatureGuid);
  if (!answer->NewResourcesValues.empty())
    ResourceManager::Instance().SetCurrencies(answer->NewResourcesValues);
  if (const auto tour = TourHelper::GetTourBattleEvent())
    TourReports::Revive(*tour, Save(), answer->CreatureGuid);
  Replace(answer->Save);
  EventDelegate::FireTourCreatureRestoreEvent(true, answer->CreatureGuid);
}

}  // namespace

const Setup TOURS([](Engine::World& world) {
  DefineCommand<GetTourSave_Request>(world, &TakeOver);
  DefineCommand<ReplayTour_Request>(world, &TakeOver,
                                    {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<TourRestoreCreature_Request>(world, &TakeOverRestored, {.WaitsForAnswer = true});
  DefineCommand<TourExpired_Request>(world);
  FetchAtStartUp<GetTourSave_Request>(world);
  DefineManager<TourManager>(world);
  DefineNodeMap<TourMapSceneStrategy>(world, GameState::TourMap);
  TourMap_State::GetSceneName = &TourMapSceneStrategy::SceneName;
  DefinePopup<PopupTourBattleObjective>(world);
  DefinePopup<PopupTourCelebration>(world);
  DefineScreenPopup<PopupTourInfo>(world);
  DefinePopup<PopupInfo>(world, "PopupTTEScaling");
});

}  // namespace Zal
