#include "features/players/player_info_navigation.h"

#include "core/util/localize.h"
#include "events/analytics_events.h"
#include "events/reward_events.h"
#include "events/settings_events.h"
#include "events/shell_events.h"
#include "features/notifications/popup_reminders.h"
#include "features/settings/popup_settings.h"
#include "ui/button_click_parameters.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr Key<PlayerInfoTab> TAB = "Tab";

constexpr const char* BLOCKER_ID = "PlayerInfoNavigation is active";

void ReportClick(PlayerInfoTab tab) {
  if (tab != PlayerInfoTab::Achievements)
    EventDelegate::FireButtonClick(Engine::New<ButtonClickParameters>("ProfileTab", "player_profile", 0));
}

}  // namespace

void PlayerInfoNavigation::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_playerTab", _playerTab);
  fields("_achievementsTab", _achievementsTab);
  fields("_achievementsBadge", _achievementsBadge);
  fields("_tabs", _tabs, Engine::OnSameObject{});
  fields("_details", _details);
  fields("_achievements", _achievements);
  fields("_remindersButton", _remindersButton);
  fields("_closeButton", _closeButton);
  fields("_settingsButton", _settingsButton);
}

void PlayerInfoNavigation::ArrangeTemplate() {
  _tabs->AddTab(PlayerInfoTab::PlayerLevel, *_playerTab, _details->Owner());
  _tabs->AddTab(PlayerInfoTab::Achievements, *_achievementsTab, _achievements->Owner());
  _achievementsBadge->PutOn(*_achievementsTab, {CallToActionId::ClaimableAchievement});
}

void PlayerInfoNavigation::SetPopupParameters(const Parameters& parameters) {
  const auto tab = parameters.getParam(TAB);
  if (tab == PlayerInfoTab::Achievements) _tabs->Select(tab);
  if (tab == PlayerInfoTab::Settings) PopupManager::Instance().Show(PopupSettings::POPUP_ID);
  Navigation_Persistent_Datas::Instance().PlayerInfoTabToOpen = _tabs->Current();
  ReportClick(tab);
}

void PlayerInfoNavigation::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_PROFILE_TITLE"));
  const auto label = [](Engine::Toggle& tab, const char* key) { SetLabel(tab, Localize(key)); };
  label(*_playerTab, "IDS_PROFILE_PLAYER");
  label(*_achievementsTab, "IDS_ACHIEVEMENTS");
  CloseOnClick(_closeButton);
  _listeners.Add(_tabs->Selected, [](PlayerInfoTab tab) {
    Navigation_Persistent_Datas::Instance().PlayerInfoTabToOpen = tab;  // where he finds himself next time
    ReportClick(tab);
  });
  SetLabel(*_remindersButton, Localize("IDS_REMINDERS"));
  _remindersButton->Owner().SetActive(PopupReminders::IsThere());
  _listeners.Add(_remindersButton->Clicked, &PopupReminders::Open);
  _listeners.Add(_settingsButton->Clicked, [] { PopupManager::Instance().Show(PopupSettings::POPUP_ID); });
  _listeners.Add(EventDelegate::ClosePlayerInfo, [this] { ClosePopup(); });
  EventDelegate::OnCloseMailNewsCenter();
  EventDelegate::FireCloseInventoryPopup();
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
}

void PlayerInfoNavigation::OnDisabled() { EventDelegate::OnShowBottomHud(BLOCKER_ID); }

void PlayerInfoDisplay::OnEnabled() {
  _listeners.Add(EventDelegate::OpenPlayerProfile, &PlayerInfoDisplay::ToggleDisplay);
}

void PlayerInfoDisplay::ToggleDisplay(PlayerInfoTab tab) {
  if (const auto open = PopupManager::Instance().GetPopupById(PlayerInfoNavigation::POPUP_ID)) {
    const Ref<PlayerInfoNavigation> panel = open->Get<PlayerInfoNavigation>();
    return tab == PlayerInfoTab::Achievements && panel->CurrentTab() != tab
               ? panel->SelectTab(tab)
               : EventDelegate::OnClosePlayerInfo();
  }
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(TAB, tab);
  PopupManager::Instance().Show(PlayerInfoNavigation::POPUP_ID, parameters);
  EventDelegate::OnOpenPlayerInfo(parameters);
}

}  // namespace Zal
