#include "features/notifications/popup_reminders.h"

#include "commands/framework/ask.h"
#include "commands/raids/lobby_messages.h"
#include "content/audio/audio_manager.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/map/radar_setting.h"
#include "events/notification_events.h"
#include "events/settings_events.h"
#include "features/notifications/notification_manager.h"
#include "features/notifications/popup_accept_push_notifications.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

struct Kind {
  const char *Name, *TextKey;
  ReminderKinds Ids;
};
using enum NotificationId;
const Kind SWITCHES[] = {{"_dailyGift", "IDS_REMINDERS_DAILY_GIFT", {DailyLogin, PurchaseGift}},
                         {"_calendar", "IDS_REMINDERS_CALENDAR", {LoginCalendar}},
                         {"_incubator", "IDS_REMINDERS_INCUBATOR", {BattleIncubator}},
                         {"_expedition", "IDS_REMINDERS_EXPEDITION", {ExpeditionDrone}},
                         {"_sanctuary", "IDS_REMINDERS_SANCTUARY", {ReturnSanctuary}},
                         {"_freeItem", "IDS_REMINDERS_FREE_ITEM", {FreeStoreItem}},
                         {"_weeklyGifts", "IDS_REMINDERS_WEEKLY_GIFTS", {WeeklyGift}},
                         {"_pass", "IDS_REMINDERS_PASS", {BattlePass7Days, BattlePass3Days, BattlePassGrace}},
                         {"_community", "IDS_REMINDERS_COMMUNITY", {CommunityEvent}},
                         {"_comeBack", "IDS_REMINDERS_COME_BACK", {PlayNow}}};

void Label(const Engine::Toggle& toggle, const char* textKey) { SetLabel(toggle, Localize(textKey)); }

}  // namespace

bool PopupReminders::IsThere() { return !RunningGame::Current().IsChild(); }

void PopupReminders::Open() {
  PopupManager::Instance().Show(POPUP_ID);
  if (NotificationManager::Instance().IsRefusedByDevice())
    PopupManager::Instance().Show(PopupEnableOsNotifications::POPUP_ID);
}

void PopupReminders::Describe(Fields& fields) {
  fields("_title", _title);
  for (size_t i = 0; i < KINDS; i++) fields(SWITCHES[i].Name, _kinds[i]);
  fields("_raidInvitations", _raidInvitations);
  fields("_closeButton", _closeButton);
}

void PopupReminders::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::FireSetVisibleNotificationSettingsMenu(true);
  _title->SetText(Localize("IDS_REMINDERS"));
  CloseOnClick(_closeButton);
  ShowChoices();
  // He may have allowed them meanwhile, in the settings of his device.
  _listeners.Add(EventDelegate::ClosePopup, [this](const std::string&) { ShowChoices(); });
  // Or refuse them, when it asks him.
  _listeners.Add(EventDelegate::UserNotificationUpdated, [this](bool) { ShowChoices(); });
  for (size_t i = 0; i < KINDS; i++) {
    Label(*_kinds[i], SWITCHES[i].TextKey);
    _listeners.Add(_kinds[i]->Changed, [i](bool isOn) {
      AudioManager::Instance().PlayGenericUiTapSound();
      NotificationManager::Instance().Choose(SWITCHES[i].Ids, isOn);
    });
  }
  const auto settings = DataManager::Instance().Data.RadarSettings.Get();
  _raidInvitations->Owner().SetActive(!settings || settings->IsLobbyPushNotifOn);
  Label(*_raidInvitations, "IDS_REMINDERS_RAID_INVITATIONS");
  _raidInvitations->SetIsOnSilently(
      !PlayerSave::Instance().PlayerStatus->HasRaidOfflineInviteNotificationDisabled);
  _listeners.Add(_raidInvitations->Changed, this, &PopupReminders::ChooseInvitations);
}

void PopupReminders::ShowChoices() {
  for (size_t i = 0; i < KINDS; i++)
    _kinds[i]->SetIsOnSilently(NotificationManager::Instance().Wants(SWITCHES[i].Ids));
}

void PopupReminders::OnDisabled() { EventDelegate::FireSetVisibleNotificationSettingsMenu(false); }

void PopupReminders::ChooseInvitations(bool areWanted) {
  AudioManager::Instance().PlayGenericUiTapSound();
  _raidInvitations->SetInteractable(false);  // until the server has answered
  ToggleRaidOfflineInviteNotification_Request request;
  request.NotificationDisabled = !areWanted;
  const auto asked = Ask(std::move(request));
  asked.WhenDone([this, self = Engine::Ref(*this), asked, areWanted] {
    bool& isDisabled = PlayerSave::Instance().PlayerStatus->HasRaidOfflineInviteNotificationDisabled;
    if (HasSucceeded(asked.Result())) isDisabled = !areWanted;
    if (!self) return;
    _raidInvitations->SetInteractable(true);
    _raidInvitations->SetIsOnSilently(!isDisabled);
  });
}

}  // namespace Zal
