#include "core/setup/setup.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/framework/define_command.h"
#include "commands/map/creature_tracker.h"
#include "core/setup/definitions.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/map/expedition_drone_config.h"
#include "events/drone_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "features/notifications/reminders.h"
#include "features/unlocks/feature_use.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/tracker/creature_tracker_cache.h"
#include "map/tracker/creature_tracker_controller.h"
#include "map/tracker/creature_tracker_popups.h"
#include "map/tracker/eligibility_step.h"
#include "map/tracker/popup_creature_track_ed.h"
#include "map/tracker/popup_creature_tracker_view.h"
#include "map/tracker/tracker_button.h"
#include "map/world/map_parts.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
#include "ui/popups/popup_templates.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

namespace {

// The player is told a little before, so that he is there when it lands.
int64_t MinutesBeforeReturn() {
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  return rules ? rules->LocalNotificationInMin : 0;
}

std::optional<int64_t> SecondsUntilReminder() {
  if (!ExpeditionDroneManager::IsExpeditionDroneUnlockedAndEnabled()) return std::nullopt;
  ExpeditionDroneManager::Record soonest;
  const int64_t left = ExpeditionDroneManager::GetTimeLeftForSoonestToReturnDrone(soonest);
  if (!soonest || left <= 0) return std::nullopt;
  return std::max<int64_t>(left - MinutesBeforeReturn() * Orvex::SECONDS_PER_MINUTE, 0);
}

void OpenExpeditions() {
  CreatureTrackerCache::SetTab(CreatureTrackerTab::ExpeditionDrone);
  PopupCreatureTrackEd::Open();
}

bool TakeOverTracker(const Ptr<CreatureTracker_Response>& response) {
  if (!HasSucceeded(response) || !response->Tracker) return false;
  PlayerSave::Instance().Set(*response->Tracker);
  return true;
}

void TakeOver(const GetCreatureTrackerSave_Response& response) {
  if (response.Tracker) PlayerSave::Instance().Set(*response.Tracker);
}

// The tracker has taken over the player's choice already: when it is refused, the server knows the former one.
void TakeOver(const Ptr<ModifyCreatureTrackerSlots_Response>& response) {
  if (!TakeOverTracker(response) && response) Ask(GetCreatureTrackerSave_Request()).Forget();
  EventDelegate::FireModifyCreatureTrackerSlots(response);
}

void TakeOver(const Ptr<PurchaseTrackerSlot_Response>& response) {
  if (TakeOverTracker(response)) {
    EventDelegate::FirePurchaseCreatureTrackerSlot(response);
    if (!response->NewResourcesValues.empty()) {
      FirebaseAnalyticsManager::TrackHardCashSpent(response->NewResourcesValues, "creature_tracker_slot");
      ResourceManager::Instance().TakeOverPayment(response->NewResourcesValues);
    }
  } else {
    EventDelegate::TellFailure();
  }
}

}  // namespace

const Setup CREATURE_TRACKER([](Engine::World& world) {
  DefineCommand<GetCreatureTrackerSave_Request>(world, &TakeOver);
  RaiseWithAnswers<GetCreatureTrackerSave_Request>(world, &EventDelegate::FireCreatureTrackerSaveRetrieved);
  DefineCommand<ModifyCreatureTrackerSlots_Request>(world, &TakeOver, {.Refused = Refusal::Shown});
  DefineCommand<PurchaseTrackerSlot_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  FetchAtStartUp<GetCreatureTrackerSave_Request>(world);
  DefineManager<TrackerNews>(world);
  DefineUse(world, Unlockable::CreatureTracker, [] {
    const RunningGame& game = RunningGame::Current();
    return !game.IsChild() && !game.IsPlayedWithoutGps();
  });
  DefineReminder(world, {.Id = NotificationId::ExpeditionDrone,
                         .SecondsLeft = &SecondsUntilReminder,
                         .Open = &OpenExpeditions,
                         .Values = [] { return std::vector<Orvex::FormatArgument>{MinutesBeforeReturn()}; }});
  DefineMainMenuStep<CreatureTrackerEligibilityState>(world);
  DefineMapPart<CreatureTrackerController>(world);
  DefinePopup<PopupCreatureTrackerInfo>(world);
  DefinePopup<PopupCreatureTrackerRemoved>(world);
  DefinePopup<PopupCreatureTrackerUnlock>(world);
  DefinePopup<PopupCreatureTrackerView>(world);
  // A whole screen, not a dialog.
  world.Get<Engine::Templates>().Define(std::string(PopupCreatureTrackEd::POPUP_ID),
                                        [](Engine::SceneObject& root) {
                                          root.Add<Engine::Canvas>().SetSortingLayer("MenuOverlay");
                                          root.Add<Engine::CanvasGroup>();
                                          root.Add<UiCanvas>();
                                          root.Add<PopupInterface>();
                                          root.Add<PopupExtension>();
                                          root.Add<PopupCreatureTrackEd>();
                                        });
});

}  // namespace Zal
