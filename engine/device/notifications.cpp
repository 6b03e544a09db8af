#include "engine/device/notifications.h"

#include <algorithm>

namespace Engine {

namespace {

void Remove(std::vector<Notification>& from, int32_t id) {
  std::erase_if(from, [id](const Notification& one) { return one.Id == id; });
}

}  // namespace

void Notifications::RegisterChannel(const NotificationChannel& channel) {
  if (NotificationChannel* known = FindChannel(channel.Id)) {
    known->Name = channel.Name;
    known->Description = channel.Description;
  } else {
    _channels.push_back(channel);
  }
}

NotificationChannel* Notifications::FindChannel(const std::string& id) {
  const auto place =
      std::find_if(_channels.begin(), _channels.end(), [&](const auto& one) { return one.Id == id; });
  return place == _channels.end() ? nullptr : &*place;
}

int32_t Notifications::Schedule(const std::string& channelId, const NotificationContent& content) {
  Schedule(channelId, content, ++_lastOwnId);
  return _lastOwnId;
}

void Notifications::Schedule(const std::string& channelId, const NotificationContent& content, int32_t id) {
  // The content may be that of the one which is replaced.
  Notification added{id, channelId, content};
  CancelScheduled(id);
  const auto later = std::find_if(_scheduled.begin(), _scheduled.end(), [&](const Notification& one) {
    return one.Content.DueUnixMilliseconds > added.Content.DueUnixMilliseconds;
  });
  _scheduled.insert(later, std::move(added));
}

void Notifications::CancelScheduled(int32_t id) { Remove(_scheduled, id); }
void Notifications::Dismiss(int32_t id) { Remove(_displayed, id); }

void Notifications::ShowDue(int64_t nowUnixMilliseconds) {
  while (!_scheduled.empty() && _scheduled.front().Content.DueUnixMilliseconds <= nowUnixMilliseconds) {
    const Notification due = std::move(_scheduled.front());
    _scheduled.erase(_scheduled.begin());
    Display(due);
  }
}

void Notifications::Show(const std::string& channelId, const NotificationContent& content) {
  Display({++_lastOwnId, channelId, content});
}

void Notifications::Display(const Notification& notification) {
  const NotificationChannel* const channel = FindChannel(notification.ChannelId);
  if (!channel || !channel->IsEnabled) return;
  Dismiss(notification.Id);
  _displayed.push_back(notification);
  Received.Raise(notification);
}

void Notifications::Open(const Notification& notification) {
  OpenedGame = notification;
  Dismiss(OpenedGame->Id);
  Opened.Raise();
}

}  // namespace Engine
