// The system's notification centre: keeps what the game schedules, shows it when its time comes, and tells
// which notification the player opened.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/event.h"

namespace Engine {

struct NotificationChannel {
  std::string Id;
  std::string Name;
  std::string Description;
  // The player can switch a channel off in the device's settings.
  bool IsEnabled = true;
};

struct NotificationContent {
  std::string Title;
  std::string Text;
  std::string Data;  // comes back to the game when the notification opens it
  std::string SmallIcon;
  std::string LargeIcon;
  int32_t Number = 0;
  bool ShouldAutoCancel = false;
  int64_t DueUnixMilliseconds = 0;
};

struct Notification {
  int32_t Id = 0;
  std::string ChannelId;
  NotificationContent Content;
};

class Notifications {
 public:
  // A channel that is registered again keeps the player's choice.
  void RegisterChannel(const NotificationChannel& channel);
  // None when no channel has this id.
  NotificationChannel* FindChannel(const std::string& id);

  // Schedules under an id of its own, which it answers.
  int32_t Schedule(const std::string& channelId, const NotificationContent& content);
  // Replaces the one that is scheduled under this id.
  void Schedule(const std::string& channelId, const NotificationContent& content, int32_t id);
  void CancelScheduled(int32_t id);
  void Dismiss(int32_t id);
  void DismissAll() { _displayed.clear(); }

  const std::vector<Notification>& Scheduled() const { return _scheduled; }
  const std::vector<Notification>& Displayed() const { return _displayed; }
  // Raised when one is shown while the game runs.
  Event<const Notification&> Received;
  // Shows one at once, under an id of its own.
  void Show(const std::string& channelId, const NotificationContent& content);

  // --- The player taps one
  void Open(const Notification& notification);
  // The one whose tap brought him to the game, until the game takes it.
  std::optional<Notification> OpenedGame;
  Event<> Opened;

  // The application calls this as time passes: shows those that are due, in the order of their times. What
  // comes on a channel that is switched off, or unknown, is dropped.
  void ShowDue(int64_t nowUnixMilliseconds);

 private:
  void Display(const Notification& notification);

  std::vector<NotificationChannel> _channels;
  std::vector<Notification> _scheduled, _displayed;
  int32_t _lastOwnId = 1'000'000;
};

}  // namespace Engine
