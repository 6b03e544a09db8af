#include "features/notifications/notification_manager.h"

#include <algorithm>
#include <limits>

#include "commands/framework/command_ids.h"
#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "events/command_events.h"
#include "events/game_state_events.h"
#include "events/session_events.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

constexpr const char* CHANNEL = "channel_nbe";
constexpr const char* STATUS = "FENRIX_NotificationUserStatus";
constexpr const char* ACCEPTED = "Accepted";
constexpr const char* DECLINED = "Declined";
constexpr const char* CHOSEN = "FENRIX_LocalNotificationSaveState";
constexpr const char* ASKED_AT = "FENRIX_AskNotificationUserDelay";
constexpr int64_t SECOND = 1000, SHORTEST = 60, UNTIL_ASKED_AGAIN = int64_t(3) * 24 * 3600 * SECOND;

bool HasDeclined() { return LocalDataManager::Instance().LoadStringEntry(STATUS, "") == DECLINED; }

// A bit for each kind.
int32_t LoadChosen() {
  return HasDeclined()
             ? 0
             : LocalDataManager::Instance().LoadIntEntry(CHOSEN, std::numeric_limits<int32_t>::max());
}
int32_t BitsOf(const ReminderKinds& kinds) {
  int32_t bits = 0;
  for (const NotificationId kind : kinds) bits |= int32_t(kind);
  return bits;
}

}  // namespace

void NotificationManager::OnEnabled() {
  GetWorld().Get<Engine::Device>().Notifications.RegisterChannel(
      {CHANNEL, "Reminders", "What is ready in the game"});
  _listeners.Add(EventDelegate::LastChanceBeforeExitGame, this, &NotificationManager::ScheduleAll);
  _listeners.Add(EventDelegate::ApplicationPauseChangedEvent,
                 [this](bool isPaused) { isPaused ? ScheduleAll() : CancelAll(); });
}

// --- What he wants

bool NotificationManager::IsPushNotificationEnabled() const {
  const auto* const channel = GetWorld().Get<Engine::Device>().Notifications.FindChannel(CHANNEL);
  return !RunningGame::Current().IsChild() && (!channel || channel->IsEnabled) && !HasDeclined();
}

bool NotificationManager::CanAskPlayer() const {
  if (RunningGame::Current().IsChild() ||
      PlayerSave::Instance().PlayerStatus->IsNotificationPermissionHasBeenAsked)
    return false;
  const int64_t askedAt = LocalDataManager::Instance().LoadLongEntry(ASKED_AT, 0);
  return NetworkTimer::GetServerTime() - askedAt > UNTIL_ASKED_AGAIN;
}

void NotificationManager::Accept() {
  LocalDataManager::Instance().SaveSingleEntry(STATUS, ACCEPTED);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::NOTIFICATION_PERMISSION_HAS_BEEN_ASKED);
}

void NotificationManager::AskLater() {
  LocalDataManager::Instance().SaveSingleEntry(STATUS, DECLINED);
  LocalDataManager::Instance().SaveSingleEntry(ASKED_AT, NetworkTimer::GetServerTime());
}

bool NotificationManager::Wants(const ReminderKinds& kinds) const {
  return (LoadChosen() & BitsOf(kinds)) == BitsOf(kinds);
}

void NotificationManager::Choose(const ReminderKinds& kinds, bool areWanted) {
  const int32_t others = LoadChosen() & ~BitsOf(kinds);
  LocalDataManager::Instance().SaveSingleEntry(CHOSEN, areWanted ? others | BitsOf(kinds) : others);
  if (areWanted && HasDeclined()) Accept();
}

// --- The reminders

void NotificationManager::ScheduleAll() {
  if (!IsPushNotificationEnabled()) return;
  auto& device = GetWorld().Get<Engine::Device>().Notifications;
  for (const Reminder& reminder : GetWorld().Get<Reminders>().All) {
    if (!Wants({reminder.Id})) continue;
    const std::optional<int64_t> seconds = reminder.SecondsLeft();
    if (!seconds) continue;
    Engine::NotificationContent content;
    content.Text = Localize(reminder.TextKey);
    content.DueUnixMilliseconds = GetWorld().Clock.UnixMilliseconds() + std::max(*seconds, SHORTEST) * SECOND;
    device.Schedule(CHANNEL, content, int32_t(reminder.Id));
  }
}

void NotificationManager::CancelAll() {
  auto& device = GetWorld().Get<Engine::Device>().Notifications;
  for (const Reminder& reminder : GetWorld().Get<Reminders>().All)
    device.CancelScheduled(int32_t(reminder.Id));
  device.DismissAll();
}

}  // namespace Zal
