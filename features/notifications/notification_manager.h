// Hands the reminders to the device when the player leaves, and takes them back when he returns. Knows whether he wants any,
// and when he may be asked. Children get none. There once, and in every scene.
#pragma once
#include <vector>

#include "core/singleton/component_singleton.h"
#include "features/notifications/reminders.h"

namespace Zal {

using ReminderKinds = std::vector<NotificationId>;

class NotificationManager : public ComponentSingleton<NotificationManager> {
 public:
  // Who was never asked gets them, too.
  bool IsPushNotificationEnabled() const;
  bool CanAskPlayer() const;
  // His answers. The server remembers that he was asked.
  void Accept();
  void AskLater();
  // Whether he wants all of these. He does until he says otherwise.
  bool Wants(const ReminderKinds& kinds) const;
  // Who had declined and now wants some gets no others.
  void Choose(const ReminderKinds& kinds, bool areWanted);

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void ScheduleAll();
  void CancelAll();

  Engine::Listeners _listeners;
};

}  // namespace Zal
