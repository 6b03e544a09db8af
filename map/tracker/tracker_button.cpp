#include "map/tracker/tracker_button.h"

#include "analytics/hub/analytics_utilities.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_tracker_config.h"
#include "engine/interface/label.h"
#include "engine/scene/template.h"
#include "events/drone_events.h"
#include "events/map_events.h"
#include "events/player_events.h"
#include "features/unlocks/unlock_manager.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/tracker/creature_tracker_controller.h"
#include "map/tracker/popup_creature_track_ed.h"
#include "session/player/player_save.h"
#include "session/services/kill_switch_manager.h"
#include "ui/main_menu/main_menu_state.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

bool TrackerButton::HasTracker() {
  const bool isSwitchedOff =
      KillSwitchManager::IsValid() && KillSwitchManager::Instance().GetConfig().CreatureTracker;
  return !isSwitchedOff && !RunningGame::Current().IsChild() &&
         UnlockManager::Instance().IsUnlocked(Unlockable::CreatureTracker);
}

void TrackerButton::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_trackerButton", _trackerButton);
  fields("_trackerBadge", _trackerBadge);
  fields("_droneTimer", _droneTimer);
  fields("_banner", _banner);
  fields("_shine", _shine);
}

void TrackerButton::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("MenuOverlay");
  _shine->PutOn(*_trackerButton);
  _droneTimer->PutOver(_trackerButton->Owner());
  _banner->PutOver(_trackerButton->Owner(), *_droneTimer);
  _trackerBadge->PutOn(*_trackerButton, {CallToActionId(CallToActionId::CreatureTracker),
                                         CallToActionId(CallToActionId::ExpeditionDrone)});
}

void TrackerButton::OnCreated() {
  _trackerButton->Clicked.Add([] {
    PopupCreatureTrackEd::Open();
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::CreatureTrackerExpeditionDroneButton, {},
                                 ServiceKind::AV2);
  });
  _listeners.Add(EventDelegate::UnlockedEvent, [this](Unlockable) { Refresh(); });
  _listeners.Add(EventDelegate::OnModifyCreatureTrackerSlots, [this](const auto&) { Refresh(); });
  _listeners.Add(EventDelegate::OnDinoVisibilityChanged, [this](int32_t, bool) { Refresh(); });
  _listeners.Add(EventDelegate::MapLoadedEvent, this, &TrackerButton::Refresh);  // with or without GPS
  _hud.Watch([this] { Refresh(); });
  Refresh();
}

void TrackerButton::OnDestroyed() { _hud.Stop(); }

void TrackerButton::Refresh() {
  const bool isThere = HasTracker() || ExpeditionDroneManager::IsExpeditionDroneUnlockedAndEnabled();
  Owner().SetActive(_hud.IsShown() && isThere);
  // Expeditions come first, and alone for children.
  SetLabel(*_trackerButton, Localize(HasTracker() ? "IDS_TRACKER_TAB" : "IDS_ED_TAB"));
  constexpr Engine::Colour GREY{0.5f, 0.5f, 0.5f, 1};
  _trackerButton->Owner().Get<Engine::Graphic>()->Colour =
      PopupCreatureTrackEd::IsOfUse() ? Engine::Colour() : GREY;
  _shine->Activate(HasTracker() && CreatureTrackerController::IsAnyCreatureVisibilityOn());
}

// --- News

void TrackerNews::OnEnabled() {
  _listeners.Add(GetWorld().Scenes.Loaded, [](Engine::Scene& scene, Engine::LoadMode) {
    if (scene.Name() != MainMenu_State::SCENE) return;
    Engine::Instantiate(Engine::Template<TrackerButton>(), scene.Roots().front());
  });
  _listeners.Add(EventDelegate::UnlockedEvent, [](Unlockable unlockable) {
    if (unlockable == Unlockable::CreatureTracker && !RunningGame::Current().IsChild()) {
      CallToActionHelper::DispatchCreatureTrackerFeatureUnlocked();
    }
  });
  _listeners.Add(EventDelegate::PlayerLevelChangedEvent, this, &TrackerNews::OnLevelChanged);
}

void TrackerNews::OnLevelChanged() {
  const int32_t level = PlayerSave::Instance().PlayerStatus->Level;
  const int32_t before = std::exchange(_previousPlayerLevel, level);
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  if (before == 0 || !config || !TrackerButton::HasTracker()) return;
  for (size_t i = 0; i < config->CreatureTrackerSlots.size(); i++) {
    const int32_t required = config->CreatureTrackerSlots[i].LevelUnlockRequirement;
    if (required <= before || required > level) continue;
    CallToActionHelper::DispatchCreatureTrackerSlotLevelReached(static_cast<int32_t>(i));
  }
}

}  // namespace Zal
