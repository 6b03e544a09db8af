#include "features/notifications/popup_accept_push_notifications.h"

#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/map/radar_setting.h"
#include "features/notifications/notification_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupAcceptPushNotifications::AskAgain() {
  if (IsNeeded()) PopupManager::Instance().Show(POPUP_ID);
}

bool PopupAcceptPushNotifications::IsNeeded() {
  const auto& notifications = NotificationManager::Instance();
  return !notifications.IsPushNotificationEnabled() && notifications.CanAskPlayer();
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
  const auto radar = DataManager::Instance().Data.RadarSettings.Get();
  const bool areInvitationsSent = !radar || radar->IsLobbyPushNotifOn;
  if (!isShown && areInvitationsSent && PopupAcceptPushNotifications::IsNeeded()) {
    PopupManager::Instance().Show(PopupAcceptPushNotifications::POPUP_ID);
    LocalDataManager::Instance().SaveSingleEntry(SHOWN, true);
  }
  Done();
}

}  // namespace Zal
