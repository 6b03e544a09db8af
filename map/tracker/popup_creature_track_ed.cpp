#include "map/tracker/popup_creature_track_ed.h"

#include "analytics/hub/analytics_utilities.h"
#include "commands/expeditions/expedition_messages.h"
#include "commands/framework/ask.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/automatic_layout.h"
#include "events/campaign_events.h"
#include "events/drone_events.h"
#include "events/map_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "features/unlocks/unlock_manager.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/expedition/expedition_popups.h"
#include "map/expedition/expedition_training.h"
#include "map/tracker/creature_tracker_popups.h"
#include "map/world/gps/gps_less_manager.h"
#include "session/services/kill_switch_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;

namespace {

constexpr float TAB_WIDTH = 370, TAB_HEIGHT = 84, GAP = 16, MARGIN = 28;

// From below the tabs to the screen's lower edge.
void PlacePage(const Engine::Component& page) {
  Engine::RectTransform& rectangle = Engine::RectOf(page);
  rectangle.SetAnchors({0, 0}, {1, 1 - Engine::TOP_BAR_SHARE});
  rectangle.SetOffsetMin({0, GAP});
  rectangle.SetOffsetMax({0, -TAB_HEIGHT - 2 * GAP});
}

void PlaceAtTop(const Engine::Component& part, float left, float width) {
  PlacePart(part, {0, 0, width, TAB_HEIGHT});
  Engine::RectTransform& rectangle = Engine::RectOf(part);
  rectangle.SetAnchors({0, 1 - Engine::TOP_BAR_SHARE}, {0, 1 - Engine::TOP_BAR_SHARE});
  rectangle.SetAnchoredPosition({left, -GAP - TAB_HEIGHT});
}

bool CanTrack() {
  const bool isSwitchedOff =
      KillSwitchManager::IsValid() && KillSwitchManager::Instance().GetConfig().CreatureTracker;
  return !isSwitchedOff && !RunningGame::Current().IsChild();
}

}  // namespace

bool PopupCreatureTrackEd::IsOfUse() {
  return !RunningGame::Current().IsPlayedWithoutGps() ||
         ExpeditionDroneManager::IsExpeditionDroneUnlockedAndEnabled();
}

void PopupCreatureTrackEd::Open() {
  if (!IsOfUse()) return GpsLessManager::Instance().OnShowGpsIncentivePopup();
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "MenuOverlay");
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupCreatureTrackEd::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_trackerPage", _trackerPage);
  fields("_expeditionPage", _expeditionPage);
  fields("_trackerTab", _trackerTab);
  fields("_expeditionTab", _expeditionTab);
  fields("_tabs", _tabs, Engine::OnSameObject{});
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
  fields("_trackerSortingMenu", _trackerSortingMenu);
  fields("_trackerFilterMenu", _trackerFilterMenu);
  fields("_expeditionSortingMenu", _expeditionSortingMenu);
  fields("_expeditionFilterMenu", _expeditionFilterMenu);
}

void PopupCreatureTrackEd::ArrangeTemplate() {
  _tabs->AddTab(Tab::CreatureTracker, *_trackerTab, _trackerPage->Owner());
  _tabs->AddTab(Tab::ExpeditionDrone, *_expeditionTab, _expeditionPage->Owner());
  _trackerPage->SetMenus(*_trackerSortingMenu, *_trackerFilterMenu);
  _expeditionPage->SetMenus(*_expeditionSortingMenu, *_expeditionFilterMenu);
  // The top bar stays in view.
  Engine::RectTransform& background = Engine::RectOf(*_background);
  background.SetAnchors({0, 0}, {1, 1 - Engine::TOP_BAR_SHARE});
  background.SetOffsetMin({0, 0});
  background.SetOffsetMax({0, 0});
  PlacePage(*_trackerPage);
  PlacePage(*_expeditionPage);
  PlaceAtTop(*_trackerTab, MARGIN, TAB_WIDTH);
  PlaceAtTop(*_expeditionTab, MARGIN + TAB_WIDTH + GAP, TAB_WIDTH);
  PlaceAtTop(*_infoButton, 1080 - MARGIN - 2 * TAB_HEIGHT - GAP, TAB_HEIGHT);
  PlaceAtTop(*_closeButton, 1080 - MARGIN - TAB_HEIGHT, TAB_HEIGHT);
}

// --- Tabs

void PopupCreatureTrackEd::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::FireToggleMapPlayerCamera(false);
  SetLabel(*_trackerTab, Localize("IDS_TRACKER_TAB"));
  SetLabel(*_expeditionTab, Localize("IDS_ED_TAB"));
  _tabs->MaySelect = [this](Tab tab) { return MaySelect(tab); };
  _listeners.Add(_tabs->Selected, this, &PopupCreatureTrackEd::OnSelected);
  _listeners.Add(_closeButton->Clicked, this, &PopupCreatureTrackEd::OnClickCloseButton);
  _listeners.Add(_infoButton->Clicked, this, &PopupCreatureTrackEd::ShowInfo);
  _listeners.Add(EventDelegate::UnlockedEvent, [this](Unlockable) { ShowTabs(); });
  SetBackAction([this] { OnClickCloseButton(); });
  ShowTabs();
}

void PopupCreatureTrackEd::OnFirstFrame() {
  const bool hasExpeditions = ExpeditionDroneManager::IsExpeditionDroneUnlockedAndEnabled();
  const bool isDroneBack = hasExpeditions && ExpeditionDroneManager::HasExpeditionDroneReadyToCollect();
  const bool canTrack = CanTrack() && UnlockManager::Instance().IsUnlocked(Unlockable::CreatureTracker);
  Tab tab = CreatureTrackerCache::GetTab();
  if (isDroneBack || RunningGame::Current().IsPlayedWithoutGps() || !canTrack) tab = Tab::ExpeditionDrone;
  if (!hasExpeditions) tab = Tab::CreatureTracker;
  if (_tabs->Current() == tab) {
    OnSelected(tab);
  } else {
    _tabs->Select(tab);
  }
}

void PopupCreatureTrackEd::OnFrame() {
  const bool canLeave = !ExpeditionTraining::IsPlaying();
  if (std::exchange(_canLeave, canLeave) == canLeave) return;
  _closeButton->SetInteractable(canLeave);
  ShowTabs();
}

void PopupCreatureTrackEd::OnDisabled() {
  EventDelegate::FireToggleMapPlayerCamera(true);
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
}

void PopupCreatureTrackEd::ShowTabs() {
  _expeditionTab->Owner().SetActive(ExpeditionDroneManager::IsExpeditionDroneUnlockedAndEnabled());
  _trackerTab->Owner().SetActive(CanTrack() && !ExpeditionTraining::IsPlaying());
}

bool PopupCreatureTrackEd::MaySelect(Tab tab) {
  if (tab != Tab::CreatureTracker) return true;
  if (ExpeditionTraining::IsPlaying()) return false;
  if (RunningGame::Current().IsPlayedWithoutGps()) {
    GpsLessManager::Instance().OnShowGpsIncentivePopup();
    return false;
  }
  if (UnlockManager::Instance().IsUnlocked(Unlockable::CreatureTracker)) return true;
  const auto tracker = UnlockManager::Instance().DataOf(Unlockable::CreatureTracker);
  ToasterNotificationCenter::Instance().PostLocalizedText(
      Localize("IDS_TOASTER_CREATURE_TRACKER_LOCKED", {tracker ? tracker->RequiredLevel : 1}));
  return false;
}

void PopupCreatureTrackEd::OnSelected(Tab tab) {
  EventDelegate::FireCreatureTrackerEdTabSelectedEvent(tab);
  CreatureTrackerCache::SetTab(tab);
  const char* const name = tab == Tab::ExpeditionDrone ? "expedition_drone" : "creature_tracker";
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::CreatureTrackerExpeditionDroneTabSelected,
                               {{"selected_tracker_ed_tab", name}}, ServiceKind::AV2);
  if (tab == Tab::ExpeditionDrone) return TellAboutExpeditions();
  if (CreatureTrackerCache::HasFeatureBeenVisited()) return;
  CreatureTrackerCache::SetFeatureVisited();
  ShowInfo();
}

void PopupCreatureTrackEd::ShowInfo() {
  const bool isTracker = _tabs->Current() == Tab::CreatureTracker;
  PopupManager::Instance().Show(isTracker ? PopupCreatureTrackerInfo::POPUP_ID
                                          : PopupExpeditionDroneInfo::POPUP_ID);
}

// The first time, the player is led through a whole expedition.
void PopupCreatureTrackEd::TellAboutExpeditions() {
  const ExpeditionDroneSave& save = ExpeditionDroneManager::Save();
  if (save.HasSeenEDInfoPopup && !ExpeditionDroneManager::IsTraining()) return;
  Ask(SetHasSeenEdInfo_Request()).Forget();
  const auto parameters = New<Parameters>();
  const auto goOn = [this] {
    if (ExpeditionDroneManager::IsTraining() && !ExpeditionDroneManager::HasExpeditionDroneReadyToCollect())
      ExpeditionTraining::Play(*_expeditionPage);
  };
  parameters->addParam(PopupExpeditionDroneInfo::CLOSE_ACTION, {this, goOn});
  PopupManager::Instance().Show(PopupExpeditionDroneInfo::POPUP_ID, parameters);
}

// --- Leaving

void PopupCreatureTrackEd::OnClickCloseButton() {
  if (ExpeditionTraining::IsPlaying()) return;
  ClosePopup();
  EventDelegate::FireCloseCreatureTrackerEdPopupEvent();
  EventDelegate::FireTriggerNormalAnimationState();
}

}  // namespace Zal
