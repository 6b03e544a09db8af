#include "features/notifications/popup_accept_push_notifications.h"

#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/map/radar_setting.h"
#include "events/shell_events.h"
#include "features/notifications/notification_manager.h"
#include "features/rewards/reward_collect_controller.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"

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
  SetLabel(*_acceptButton, Localize("IDS_REMINDERS_ACCEPT"));
  SetLabel(*_laterButton, Localize("IDS_REMINDERS_LATER"));
  CloseOnClick(_acceptButton, [] { NotificationManager::Instance().Accept(); });
  CloseOnClick(_laterButton, [] { NotificationManager::Instance().AskLater(); });
  SetBackAction([this] { _laterButton->Clicked.Raise(); });
}

// --- Before he meets others

void PopupForcePushNotifications::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_acceptButton", _acceptButton);
  fields("_laterButton", _laterButton);
}

void PopupForcePushNotifications::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_REMINDERS_SOCIAL"));
  _message->SetText(Localize("IDS_REMINDERS_SOCIAL_MESSAGE"));
  SetLabel(*_acceptButton, Localize("IDS_REMINDERS_ACCEPT"));
  SetLabel(*_laterButton, Localize("IDS_REMINDERS_LATER"));
  const auto answer = [this](const Ref<Button>& button, void (NotificationManager::*take)()) {
    CloseOnClick(button, [take] {
      (NotificationManager::Instance().*take)();
      EventDelegate::OnSnapToElement(MainMenuIndexes::SOCIAL_INDEX, "GuildHub");
    });
  };
  answer(_acceptButton, &NotificationManager::Accept);
  answer(_laterButton, &NotificationManager::AskLater);
  SetBackAction([this] { _laterButton->Clicked.Raise(); });
}

// --- Where his device keeps them back

void PopupEnableOsNotifications::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_acceptButton", _acceptButton);
  fields("_closeButton", _closeButton);
}

void PopupEnableOsNotifications::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_REMINDERS_BLOCKED"));
  _message->SetText(Localize("IDS_REMINDERS_BLOCKED_MESSAGE"));
  SetLabel(*_acceptButton, Localize("IDS_REMINDERS_TO_SETTINGS"));
  CloseOnClick(_closeButton);
  _listeners.Add(_acceptButton->Clicked, [] { NotificationManager::Instance().OpenDeviceSettings(); });
}

bool NotificationShownConditionalAction::CanExecute() const {
  if (!NotificationManager::Instance().CanAskPlayer()) return false;
  if (!RewardCollectController::IsValid()) return true;
  const RewardCollectController& rewards = RewardCollectController::Instance();
  return !rewards.IsCollecting() && !rewards.HasRewardToCollect();
}
void NotificationShownConditionalAction::Execute() {
  PopupManager::Instance().Show(PopupForcePushNotifications::POPUP_ID);
}

// --- After raids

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
