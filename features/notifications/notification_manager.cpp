#include "features/notifications/notification_manager.h"

#include <algorithm>
#include <limits>

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/session/game_settings.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/settings/notification_manager_config.h"
#include "engine/device/device.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/notification_events.h"
#include "events/session_events.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "ui/main_menu/above_menu.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/main_menu/main_menu_step.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

// Earlier versions kept them for all who play on the device.
constexpr const char* CHOSEN = "FENRIX_LocalNotificationSaveState";
constexpr const char* ASKED_AT = "FENRIX_AskNotificationUserDelay";

Engine::Device& Device() { return Engine::World::Current().Get<Engine::Device>(); }
bool IsAllowedByDevice() { return Device().Permissions.IsAllowed(Engine::Permissions::NOTIFICATIONS); }

// Who has refused before finds it in the settings.
void AskDevice() {
  if (IsAllowedByDevice()) return;
  const bool isNew = Device().Permissions.Status(Engine::Permissions::NOTIFICATIONS) ==
                     Engine::PermissionStatus::NotRequested;
  const auto tell = [] { EventDelegate::FireUserNotificationUpdated(IsAllowedByDevice()); };
  isNew ? Device().Permissions.Request({Engine::Permissions::NOTIFICATIONS}, tell)
        : Device().Requests.OpenSettings("notifications");
}

// What isn't authored says nothing, and comes as soon as any may.
NotificationManagerConfigEntry AuthoredEntry(int32_t id) {
  using Config = NotificationManagerConfig;
  const auto config = DataLink<Config>(Config::GUID).GetNoWarning();
  const NotificationManagerConfigEntry* const entry = config ? config->Find(id) : nullptr;
  return entry ? *entry : NotificationManagerConfigEntry();
}

// A bit for each kind.
int32_t LoadChosen() {
  if (!IsAllowedByDevice()) return 0;
  const LocalDataManager& kept = LocalDataManager::Instance();
  return kept.LoadIntEntry(OwnKey(CHOSEN), kept.LoadIntEntry(CHOSEN, std::numeric_limits<int32_t>::max()));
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
  _listeners.Add(EventDelegate::ApplicationFocusChangedEvent,
                 [this](bool hasFocus) { hasFocus ? CancelAll() : ScheduleAll(); });
  _listeners.Add(Device().Notifications.Opened, this, &NotificationManager::LeadToOpened);
  EventDelegate::FireUserNotificationUpdated(IsAllowedByDevice());
}

// --- What he wants

bool NotificationManager::IsPushNotificationEnabled() const {
  const auto* const channel = GetWorld().Get<Engine::Device>().Notifications.FindChannel(CHANNEL);
  return !RunningGame::Current().IsChild() && (!channel || channel->IsEnabled) && IsAllowedByDevice();
}

bool NotificationManager::IsRefusedByDevice() const {
  const bool wasAsked = Device().Permissions.Status(Engine::Permissions::NOTIFICATIONS) !=
                        Engine::PermissionStatus::NotRequested;
  return wasAsked && !RunningGame::Current().IsChild() && !IsPushNotificationEnabled();
}

void NotificationManager::OpenDeviceSettings() const { Device().Requests.OpenSettings("notifications"); }

bool NotificationManager::CanAskPlayer() const {
  if (RunningGame::Current().IsChild() ||
      PlayerSave::Instance().PlayerStatus->IsNotificationPermissionHasBeenAsked)
    return false;
  const LocalDataManager& kept = LocalDataManager::Instance();
  const int64_t askedAt = kept.LoadLongEntry(OwnKey(ASKED_AT), kept.LoadLongEntry(ASKED_AT, 0));
  return NetworkTimer::GetServerTime() - askedAt >
         AuthoredEntry(NotificationManagerConfigEntry::ASK_PUSH_NOTIFICATION).DelayInMilliseconds;
}

void NotificationManager::Accept() {
  Ask(SetNotificationPermissionHasBeenAsked_Request()).Forget();
  AskDevice();
}

void NotificationManager::AskLater() {
  LocalDataManager::Instance().SaveSingleEntry(OwnKey(ASKED_AT), NetworkTimer::GetServerTime());
}

bool NotificationManager::Wants(const ReminderKinds& kinds) const {
  return (LoadChosen() & BitsOf(kinds)) == BitsOf(kinds);
}

void NotificationManager::Choose(const ReminderKinds& kinds, bool areWanted) {
  const int32_t others = LoadChosen() & ~BitsOf(kinds);
  LocalDataManager::Instance().SaveSingleEntry(OwnKey(CHOSEN), areWanted ? others | BitsOf(kinds) : others);
  if (areWanted && !IsAllowedByDevice()) Accept();
}

// --- The reminders

void NotificationManager::ScheduleAll() {
  // Nobody knows yet what the player has.
  const bool isStarting = GameStateController::IsValid() && IsAt(GameState::Bootstrap);
  if (isStarting || !IsPushNotificationEnabled()) return;
  auto& device = GetWorld().Get<Engine::Device>().Notifications;
  const Reminders& reminders = GetWorld().Get<Reminders>();
  for (const Reminder& reminder : reminders.All) {
    if (!Wants({reminder.Id})) continue;
    const std::optional<int64_t> seconds = reminder.SecondsLeft();
    if (!seconds) continue;
    const NotificationManagerConfigEntry authored = AuthoredEntry(int32_t(reminder.Id));
    const std::string next = reminder.TextKeyOfNext ? reminder.TextKeyOfNext() : "";
    constexpr int64_t SHORTEST = NotificationManagerConfigEntry::SHORTEST_DELAY;
    const int64_t usual = std::max({*seconds * Orvex::MS_PER_SECOND, authored.DelayInMilliseconds, SHORTEST});
    Engine::NotificationContent content;
    const std::vector<Orvex::FormatArgument> values =
        reminder.Values ? reminder.Values() : std::vector<Orvex::FormatArgument>();
    content.Text = Localize(next.empty() ? authored.LocalizedTextId : next, values);
    content.DueUnixMilliseconds =
        GetWorld().Clock.UnixMilliseconds() + (reminders.AreHurried ? SHORTEST : usual);
    device.Schedule(CHANNEL, content, int32_t(reminder.Id));
  }
}

void NotificationManager::CancelAll() {
  auto& device = GetWorld().Get<Engine::Device>().Notifications;
  for (const Reminder& reminder : GetWorld().Get<Reminders>().All)
    device.CancelScheduled(int32_t(reminder.Id));
  device.DismissAll();
}

// --- He comes by one

void NotificationManager::LeadToOpened() {
  std::optional<Engine::Notification>& opened = Device().Notifications.OpenedGame;
  const auto& reminders = GetWorld().Get<Reminders>().All;
  const auto reminder = std::ranges::find_if(
      reminders, [&](const Reminder& one) { return opened && int32_t(one.Id) == opened->Id; });
  if (reminder == reminders.end()) return;
  opened.reset();
  if (reminder->Open) LeadTo(reminder->Open);
}

void NotificationManager::LeadTo(std::function<void()> open) {
  _leading.Stop();
  _leading = Start(OpenWhenFree(std::move(open)));
}

// He may have to connect again first. Whoever is in the middle of something stays there.
Engine::Routine NotificationManager::OpenWhenFree(std::function<void()> open) {
  constexpr int64_t LONGEST_WAIT = Orvex::MS_PER_MINUTE;
  const Engine::Clock& clock = Engine::World::Current().Clock;
  const int64_t end = clock.UnixMilliseconds() + LONGEST_WAIT;
  while (clock.UnixMilliseconds() < end) {
    const bool isAbove = CanLeaveForMenu();
    const bool isLed = Engine::World::Current().Get<MainMenuSteps>().IsPlayerLed();
    const bool isAtMenu = IsAt(GameState::MainMenu) && !MainMenuSequencer::IsUnderWay() && !isLed;
    // On a device with little memory, its first page takes a moment to load.
    const bool canTurn = MainMenuSceneManager::IsValid() && MainMenuSceneManager::Instance().CanSwitchIndex();
    const bool isFree = (isAbove || isAtMenu) && canTurn && !UIManager::Instance().IsInputsAllBlocked() &&
                        !PopupManager::Instance().IsPopupOpen();
    if (isFree && isAbove) {
      EventDelegate::FireOpenMainMenu(MainMenuScene::Radar, "notification");
    } else if (isFree) {
      open();
      co_return;
    }
    co_await Engine::NextFrame();
  }
}

}  // namespace Zal
