#include "features/profile/player_info_navigation.h"

#include "core/util/localize.h"
#include "events/reward_events.h"
#include "events/settings_events.h"
#include "events/shell_events.h"
#include "features/notifications/popup_reminders.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr const char* BLOCKER_ID = "PlayerInfoNavigation is active";

}  // namespace

void PlayerInfoNavigation::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_achievements", _achievements);
  fields("_remindersButton", _remindersButton);
  fields("_closeButton", _closeButton);
}

void PlayerInfoNavigation::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_ACHIEVEMENTS"));
  CloseOnClick(_closeButton);
  SetLabel(_remindersButton, Localize("IDS_REMINDERS"));
  _remindersButton->Owner().SetActive(PopupReminders::IsThere());
  _listeners.Add(_remindersButton->Clicked, [] { PopupManager::Instance().Show(PopupReminders::POPUP_ID); });
  _listeners.Add(EventDelegate::ClosePlayerInfo, [this] { ClosePopup(); });
  EventDelegate::OnCloseMailNewsCenter();
  EventDelegate::FireCloseInventoryPopup();
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
}

void PlayerInfoNavigation::OnDisabled() {
  Popup::OnDisabled();
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
}

void PlayerInfoDisplay::OnEnabled() {
  _listeners.Add(EventDelegate::OpenPlayerProfile, [](PlayerInfoTab) { ToggleDisplay(); });
}

void PlayerInfoDisplay::ToggleDisplay() {
  if (PopupManager::Instance().IsPopupOpen(PlayerInfoNavigation::POPUP_ID))
    return EventDelegate::OnClosePlayerInfo();
  PopupManager::Instance().Show(PlayerInfoNavigation::POPUP_ID);
}

}  // namespace Zal
