#include "features/notifications/popup_accept_push_notifications.h"

#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "features/notifications/notification_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupAcceptPushNotifications::AskAgain() {
  const auto& notifications = NotificationManager::Instance();
  if (!notifications.IsPushNotificationEnabled() && notifications.CanAskPlayer())
    PopupManager::Instance().Show(POPUP_ID);
}

void PopupAcceptPushNotifications::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_acceptButton", _acceptButton);
  fields("_laterButton", _laterButton);
}

void PopupAcceptPushNotifications::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_REMINDERS_ASK"));
  _message->SetText(Localize("IDS_REMINDERS_ASK_MESSAGE"));
  SetLabel(_acceptButton, Localize("IDS_REMINDERS_ACCEPT"));
  SetLabel(_laterButton, Localize("IDS_REMINDERS_LATER"));
  CloseOnClick(_acceptButton, [] { NotificationManager::Instance().Accept(); });
  CloseOnClick(_laterButton, [] { NotificationManager::Instance().AskLater(); });
}

void RequestNotificationPermissionState::Begin() {
  constexpr const char* SHOWN = "RequestNotificationPopupAlreadyShown";
  const bool isShown = LocalDataManager::Instance().LoadBoolEntry(SHOWN, false);
  if (!isShown && NotificationManager::Instance().CanAskPlayer()) {
    PopupManager::Instance().Show(PopupAcceptPushNotifications::POPUP_ID);
    LocalDataManager::Instance().SaveSingleEntry(SHOWN, true);
  }
  Done();
}

}  // namespace Zal
